/*
 * Fits the place's screen to a billboard, loads its surface and sets that material on the mesh
 * renderers under the player's object. InitData starts this without waiting for it, and a failed
 * load is reported through OnClose. ShowAsync is static so that the film player can hang its
 * poster by the same steps.
 */
#include "app/media/screens/OOHBillboardPlayer.h"

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/media/screens/OOHPlayer.h"
#include "app/media/screens/ScreenMaterial.h"
#include "engine/core/Needed.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

void OOHBillboardPlayer::InitData(const MasterAreaPromoBillboard& data) {
  PlayAsync(data).Forget();
}

Task<> OOHBillboardPlayer::PlayAsync(MasterAreaPromoBillboard data) {
  const bool isShown = co_await ShowAsync(this, data);
  if (!isShown) OnClose(false);
}

// The row is taken by value, since the coroutine still reads it after the caller has gone on.
Task<bool> OOHBillboardPlayer::ShowAsync(Ref<Component> player, MasterAreaPromoBillboard data) {
  SceneObject* point = player->Owner();
  Needed(*player, point->Get<OOHPlayer>())
      .FitScreen(MasterAreaPromoBillboardExtensions::AspectRatio(data),
                 MasterAreaPromoBillboardExtensions::ResolutionAspectRatio(data));
  const CancelToken life = player->LifeToken();
  const auto surface = co_await LoadPatiently(
      [&] { return assets().LoadAssetAsync<ScreenMaterial>(data.AssetAddress, life); }, life);
  if (!surface) co_return false;
  RemoteAssetAutoRelease::Create(assets(), point, data.AssetAddress);
  for (MeshRenderer* screen : point->AllInChildren<MeshRenderer>()) {
    screen->SetMaterial(surface->Material);
  }
  co_return true;
}

}  // namespace Zorvan
