#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"

namespace Zorvan {

// What a moderator has put on the displays of the session, for everybody in it.
class NetworkDisplayModel : public NetworkModelBase {
 public:
  static constexpr const char* TemplateKey = "NetworkDisplayModel";
  static SceneObject* Create();
  static Stream<Ref<NetworkDisplayModel>>& OnSpawned();

  // A row of the event rooms' display settings, or 0.
  REPLICATED(std::int32_t, DisplayItemId);
  // What is to be seen: 0 also while the one who holds the model is no moderator, since anybody can
  // take a shared object.
  ObservableValue<std::int32_t>& DisplayItemIdObservable() { return _displayItemIdRx; }

 protected:
  void OnCreate() override;
  void Spawned() override;
  void StateAuthorityChanged() override { OnDisplayItemChanged(); }
  void AuthorityIdentityChanged() override { OnDisplayItemChanged(); }

 private:
  void OnDisplayItemChanged();

  ObservableValue<std::int32_t> _displayItemIdRx;
};

}  // namespace Zorvan
