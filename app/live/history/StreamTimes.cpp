/*
 * Writes lengths and spans of time as text for the stream history.
 */
#include "app/live/history/StreamTimes.h"

#include "app/core/util/StringExtensions.h"

namespace Zorvan {

std::string StreamTimes::Length(std::int32_t seconds) {
  // Drops whole days before Total splits the rest: 90000 seconds leave 3600, written "1:00:00".
  return Total(seconds % (24 * 3600));
}

std::string StreamTimes::Total(std::int32_t seconds) {
  // 187629 seconds give 52 hours, 3127 % 60 = 7 minutes and 9 seconds.
  return StringExtensions::Format("{0}:{1:D2}:{2:D2}",
                                  {seconds / 3600, seconds / 60 % 60, seconds % 60});
}

std::string StreamTimes::Span(DateTime start, DateTime end) {
  return start.Format("H:mm:ss") + " ~ " + end.Format("H:mm:ss");
}

}  // namespace Zorvan
