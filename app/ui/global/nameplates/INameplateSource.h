#pragma once

#include <string>

#include "app/core/util/VoiceState.h"
#include "app/user/SystemAuthority.h"
#include "engine/core/Stream.h"
#include "engine/math/Vector3.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct LiverListenerSummary;

// Whoever carries a nameplate. It is unregistered before it goes. A stream that is none is not
// followed; the others should tell their present value at once.
class INameplateSource {
 public:
  virtual ~INameplateSource() = default;

  virtual bool IsEnable() const = 0;
  virtual bool IsRemote() const = 0;
  // In the world: the middle of the plate's lower edge.
  virtual Vector3 Position() const = 0;

  virtual Stream<std::string>* Name() { return nullptr; }
  // Only its changes count: the badge itself is asked of the server.
  virtual Stream<std::string>* BadgeIds() { return nullptr; }
  virtual Stream<SystemAuthority>* Authorities() { return nullptr; }
  virtual Stream<bool>* IsLive() { return nullptr; }
  virtual Stream<std::string>* CharacterId() { return nullptr; }
  virtual Stream<Zorvan::VoiceState>* VoiceState() { return nullptr; }
  virtual Stream<Box<LiverListenerSummary>>* VisitorSummary() { return nullptr; }
};

}  // namespace Zorvan
