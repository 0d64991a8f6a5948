/*
 * Converts what a notification carries to and from JSON, with its time held as whole Unix seconds.
 */
#include "app/social/notifications/NotificationData.h"

#include <algorithm>

#include "engine/core/App.h"
#include "engine/json/Json.h"

namespace Zorvan {

struct NotificationPayload {
  RECORD(NotificationPayload, (String, _kind), (std::optional<std::int64_t>, _timeStamp));
};

NotificationData::NotificationData(std::string kind) : Kind(std::move(kind)) {
  SetTime(App::Current().Time().WallClock());
}

std::optional<NotificationData> NotificationData::TryParse(std::string_view json) {
  try {
    const auto payload = FromJson<NotificationPayload>(json);
    NotificationData data(payload._kind.Str());
    // Without a stamp in the JSON, the time set by the constructor stays, so the notification
    // counts as made at the moment of reading.
    if (payload._timeStamp) data._timeStamp = *payload._timeStamp;
    return data;
  } catch (const JsonError&) {
    return std::nullopt;
  }
}

std::string NotificationData::ToJson() const {
  return Zorvan::ToJson(NotificationPayload{Kind, _timeStamp});
}

DateTime NotificationData::Time() const {
  // The last second of the year 9999. The clamp comes before the multiplication, so a huge stamp
  // read from JSON can't overflow it.
  constexpr std::int64_t EndOfCalendar = 253'402'300'799;
  return DateTime::FromUnixMilliseconds(std::clamp<std::int64_t>(_timeStamp, 0, EndOfCalendar) *
                                        1000);
}

void NotificationData::SetTime(DateTime time) {
  _timeStamp = time.ToUtc().ToUnixMilliseconds() / 1000;
}

}  // namespace Zorvan
