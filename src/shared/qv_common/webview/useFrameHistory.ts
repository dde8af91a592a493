import { ThisRoute } from 'platform/Navigator'
import { useContext, useLayoutEffect } from 'react'

/** For a frame whose links lead on inside it: the way back goes through its pages first. */
export function useFrameHistory(): void {
  const route = useContext(ThisRoute)
  useLayoutEffect(() => {
    if (route) route.hasFrame = true
  }, [route])
}
