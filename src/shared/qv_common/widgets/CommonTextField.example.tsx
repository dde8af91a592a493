import { observer } from 'mobx-react-lite'
import { CaptchaButton, CommonTextField, PhonePrefix, TextFieldAction } from './CommonTextField'
import { CountDown } from './CountDown'
import { TextController } from './TextController'

const [plain, phone, code, folded] = [
  new TextController(),
  new TextController(),
  new TextController(),
  new TextController(),
]
const secret = new TextController({ obscured: true })
const wrong = new TextController({ check: () => 'What is wrong with it' })
wrong.text = 'Something'
wrong.validate()
const countDown = new CountDown()

export const Example = observer(() => (
  <>
    <CommonTextField
      title="Plain"
      placeholder="Type here"
      controller={plain}
      action={<TextFieldAction onPressed={() => {}}>Action</TextFieldAction>}
    />
    <CommonTextField title="Secret" placeholder="Password" controller={secret} />
    <CommonTextField title="Wrong" controller={wrong} />
    <CommonTextField title="Phone" controller={phone} prefix={<PhonePrefix onPressed={() => {}} />} />
    <CommonTextField title="Code" placeholder="Six digits" controller={code}>
      <CaptchaButton countDown={countDown} onPressed={() => countDown.start()}>
        Get code
      </CaptchaButton>
    </CommonTextField>
    <CommonTextField title="Folded" isHiddenInput controller={folded} />
  </>
))
