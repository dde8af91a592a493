import { QVModuleService } from 'qv_module_service/QVModuleService'

/** Opens what is a link, and leaves alone what is none. */
export function openLink(link: string): void {
  try {
    QVModuleService.invokeByUrl(link)
  } catch {
    console.info(`It leads nowhere: ${link}`)
  }
}
