/*
 * Keeps in memory what an app reports: analytics events, crash report values and attribution
 * calls. What is recorded lands in public fields that can be read back, and the methods are
 * virtual so that a subclass can do otherwise. The answer to a tracking request goes through the
 * DevicePost given to the constructor, so it comes after the call.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/device/DevicePost.h"

namespace Zorvan {

struct AnalyticsEvent {
  using Value = std::variant<std::string, std::int64_t, double>;

  std::string Name;
  std::vector<std::pair<std::string, Value>> Parameters;
};

class DeviceAnalytics {
 public:
  virtual ~DeviceAnalytics() = default;

  // Fire and forget.
  virtual void Log(AnalyticsEvent event);

  // The latest.
  std::vector<AnalyticsEvent> Events;
};

// What a crash report would carry. Values are cut to 1,024 bytes, between two characters.
class DeviceCrashReports {
 public:
  virtual ~DeviceCrashReports() = default;

  // Setting a key again replaces its value; the key itself is not cut.
  virtual void SetKey(const std::string& key, std::string_view value);
  virtual void SetUserId(std::string_view userId);

  std::map<std::string, std::string> Keys;
  std::string UserId;
};

// Install attribution and link tracking.
class DeviceAttribution {
 public:
  explicit DeviceAttribution(DevicePost post) : _post(std::move(post)) {}
  virtual ~DeviceAttribution() = default;

  virtual void Start(const std::string& appToken) { AppToken = appToken; }
  virtual void SetSessionParameter(const std::string& name, const std::string& value) {
    SessionParameters[name] = value;
  }
  virtual void RemoveSessionParameter(const std::string& name) { SessionParameters.erase(name); }
  virtual void Track(const std::string& eventToken) { Events.push_back(eventToken); }
  // Counts the request at once but reads IsTrackingAllowed when the posted job runs, so this
  // object must still exist then.
  virtual void RequestTracking(std::function<void(bool isAllowed)> done);

  std::string AppToken;
  std::map<std::string, std::string> SessionParameters;
  std::vector<std::string> Events;
  bool IsTrackingAllowed = true;
  int TrackingRequests = 0;

 private:
  DevicePost _post;
};

}  // namespace Zorvan
