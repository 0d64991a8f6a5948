#include "engine/device/DeviceReports.h"

namespace Zorvan {

namespace {

std::string Cut(std::string_view text) {
  constexpr std::size_t limit = 1024;
  if (text.size() <= limit) return std::string(text);
  std::size_t end = limit;
  // The following bytes of a character start with the bits 10.
  while (end > 0 && (text[end] & 0xC0) == 0x80) --end;
  return std::string(text.substr(0, end));
}

}  // namespace

// An app may run for weeks.
void DeviceAnalytics::Log(AnalyticsEvent event) {
  constexpr std::size_t Most = 2000;
  if (Events.size() >= Most) Events.erase(Events.begin(), Events.begin() + Most / 2);
  Events.push_back(std::move(event));
}

void DeviceCrashReports::SetKey(const std::string& key, std::string_view value) {
  Keys[key] = Cut(value);
}

void DeviceCrashReports::SetUserId(std::string_view userId) {
  UserId = Cut(userId);
}

void DeviceAttribution::RequestTracking(std::function<void(bool)> done) {
  ++TrackingRequests;
  _post([this, done = std::move(done)] {
    if (done) done(IsTrackingAllowed);
  });
}

}  // namespace Zorvan
