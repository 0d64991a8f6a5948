#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class LiveSessionManager;
// There is one session manager, and features are tested with it against the city.
using ILiveSessionManager = LiveSessionManager;

inline constexpr const char* ForumLobbyName = "forum_lobby";

// Decides what the user is told when a session is full.
enum class LiveServiceKind { Venue, Karaoke, UserRoom };

// Puts the user into the sessions of one feature; see LiveServices.
class ILiveService {
 public:
  virtual ~ILiveService() = default;

  virtual std::string LobbyName() const = 0;
  virtual LiveServiceKind Kind() const { return LiveServiceKind::Venue; }
  virtual void Initialize(ILiveSessionManager& manager) = 0;
  virtual Task<> LeaveAsync(CancelToken token) = 0;
  // When the app quits.
  virtual void Dispose() {}
};

}  // namespace Zorvan
