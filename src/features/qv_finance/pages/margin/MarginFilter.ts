import { observed } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { StringUtil } from 'qv_common/utils/StringUtil'

const isMore = (amount: string) => StringUtil.greaterThanDecStr(amount, '1')

/** Which accounts of one kind of margin their page leaves out. The device keeps both flags under one key. */
export class MarginFilter {
  flags: { smallAssets: boolean; liabilities: boolean }

  constructor(private readonly key: 'financeSmallAssetsIsolated' | 'financeSmallAssetsCross') {
    this.flags = defaultQVCacheManager.getData(key, { smallAssets: false, liabilities: false })
    observed(this)
  }

  private choice(name: 'smallAssets' | 'liabilities') {
    return {
      current: this.flags[name],
      choose: (isOn: boolean) => {
        this.flags = { ...this.flags, [name]: isOn }
        defaultQVCacheManager.saveData(this.key, this.flags)
      },
    }
  }
  /** Hides what is hardly worth anything. */
  get smallAssets() {
    return this.choice('smallAssets')
  }
  /** Hides what owes nothing. */
  get liabilities() {
    return this.choice('liabilities')
  }

  passes(value: string, debt: string): boolean {
    const { smallAssets, liabilities } = this.flags
    return (!smallAssets || isMore(value)) && (!liabilities || isMore(debt))
  }
}
