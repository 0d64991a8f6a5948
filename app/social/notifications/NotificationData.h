#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/time/DateTime.h"

namespace Zorvan {

// What a notification carries for the app, to be read when the user opens it.
struct NotificationData {
  static constexpr const char* KIND_KEY_NAME = "kind";

  // Stamped with the device's time.
  explicit NotificationData(std::string kind = {});
  // None for a text that is not this record's JSON.
  static std::optional<NotificationData> TryParse(std::string_view json);
  std::string ToJson() const;

  // In UTC, and in whole seconds.
  DateTime Time() const;
  void SetTime(DateTime time);

  std::string Kind;

 private:
  std::int64_t _timeStamp = 0;
};

struct NotificationMessage {
  std::string Title;
  std::string Body;
  std::optional<NotificationData> Data;
};

}  // namespace Zorvan
