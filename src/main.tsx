import { main } from 'qv_super_project/main'
import './style.css'

/** Stands in index.html, which is there when nothing else could be loaded. */
declare function startFailed(): void

main().catch((error) => {
  console.error('The client did not start:', error)
  startFailed()
})
