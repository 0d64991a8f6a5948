#pragma once

#include <cstdint>
#include <string>

#include "app/core/SceneTransitionManager.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Those who are in the same session see and hear each other.
struct AreaSession {
  std::string Lobby;
  std::string Name;

  // Everybody in a city area.
  static AreaSession OfArea(std::int32_t areaId);
  // Everybody in one phase of a meet-and-greet.
  static AreaSession OfMeetAndGreet(const char* phase, std::int64_t id);
  bool operator==(const AreaSession&) const = default;
};

// The realtime service that areas are shared through.
class IAreaSessions {
 public:
  virtual ~IAreaSessions() = default;

  // Without a service everybody is alone in their area.
  static IAreaSessions*& Current();

  virtual Task<TaskCompletionStatus> JoinAsync(AreaSession session, CancelToken token) = 0;
  virtual Task<> LeaveAsync(CancelToken token) = 0;
};

}  // namespace Zorvan
