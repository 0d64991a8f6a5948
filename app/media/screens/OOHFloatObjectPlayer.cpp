/*
 * Puts an instantiated object in place of the screens, keeps it in _object and destroys it
 * together with this player.
 */
#include "app/media/screens/OOHFloatObjectPlayer.h"

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetManager.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

void OOHFloatObjectPlayer::InitData(const MasterAreaPromoFloatObject& data) {
  // TurnOnPlayer has just switched the screens on, so they have to be hidden again here.
  for (MeshRenderer* screen : Owner()->AllInChildren<MeshRenderer>()) screen->SetActive(false);
  PlayAsync(data.AssetAddress).Forget();
}

Task<> OOHFloatObjectPlayer::PlayAsync(std::string address) {
  _object = co_await LoadPatiently(
      [&] { return assets().InstantiateAsync(address, nullptr, LifeToken()); }, LifeToken());
  if (!_object) OnClose(false);
}

void OOHFloatObjectPlayer::OnDestroyed() {
  Destroy(_object.Get());
}

}  // namespace Zorvan
