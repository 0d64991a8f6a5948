#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"

namespace Zorvan {

// What a moderator has put on the displays of the session, for everybody in it. The city lets nobody
// else have it, and it stays when that moderator leaves.
class NetworkDisplayModel : public NetworkModelBase {
 public:
  static constexpr const char* TemplateKey = "NetworkDisplayModel";
  static SceneObject* Create();
  static Stream<Ref<NetworkDisplayModel>>& OnSpawned();

  // A row of the event rooms' display settings, or 0.
  REPLICATED(std::int32_t, DisplayItemId);
  ObservableValue<std::int32_t>& DisplayItemIdObservable() { return _displayItemIdRx; }

 protected:
  void OnCreate() override;
  void Spawned() override;

 private:
  ObservableValue<std::int32_t> _displayItemIdRx;
};

}  // namespace Zorvan
