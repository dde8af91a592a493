import { format } from 'date-fns/format'

/** 2024-01-05 09:30:00 */
export const timeText = (time: number): string => format(time, 'yyyy-MM-dd HH:mm:ss')
