#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"
#include "engine/realtime/ReplicatedMap.h"

namespace Zorvan {

// Carries the states of the host's lamps, curtains and doors to the guests. It is the host's
// personal object: no guest can take it over, and it goes with the host's connection.
class NetworkRoomModel : public NetworkModelBase {
 public:
  static constexpr const char* TemplateKey = "NetworkRoomModel";
  static SceneObject* Create();

  void SetState(int objectId, int state) { _states.SetEntry(objectId, state); }

 protected:
  void Spawned() override;

 private:
  REPLICATED_MAP(_states, 53);
};

}  // namespace Zorvan
