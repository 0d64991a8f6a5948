#pragma once

#include <cstdint>
#include <map>

#include "app/realtime/avatars/NetworkModelBase.h"
#include "engine/realtime/ReplicatedMap.h"

namespace Zorvan {

// Carries the states of the host's lamps, curtains and doors to the guests, twice a second at most.
// It is the host's personal object: no guest can take it over, and it goes with the host's
// connection.
class NetworkRoomModel : public NetworkModelBase {
 public:
  static constexpr const char* TemplateKey = "NetworkRoomModel";
  static SceneObject* Create();

  void SetState(int objectId, int state) { _unsent[objectId] = state; }

 protected:
  void Spawned() override;
  void OnNetworkTick() override;

 private:
  using States = std::map<std::int32_t, std::int32_t>;

  // More than the city lets a room have.
  REPLICATED_MAP(_states, 256);
  // On the host's phone.
  States _unsent;
  double _nextSending = 0;
  // On a guest's phone, as it last came.
  States _followed;
};

}  // namespace Zorvan
