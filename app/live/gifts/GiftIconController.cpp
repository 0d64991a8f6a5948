/*
 * Shows a gift's picture on a mesh that turns with the camera. InitAsync sets the background,
 * waits for the sprite and then grows the object to full size, while OnLateFrame copies the main
 * camera's rotation.
 */
#include "app/live/gifts/GiftIconController.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Sprite.h"
#include "engine/render/Camera.h"

namespace Zorvan {

Task<> GiftIconController::InitAsync(std::string iconPath, CancelToken token) {
  _bgMesh->OwnMaterial()->SetMainTexture(*_bgMeshTexture);
  const auto sprite = co_await OrNone(
      MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Sprite>(iconPath, token), token);
  // A cancel during the load ends here, before any growing. A sprite that is none goes on, and the
  // background pops up alone.
  token.ThrowIfCanceled();
  if (sprite) {
    RemoteAssetAutoRelease::Create(*MainSystem::Instance()->RemoteAssets, Owner(), iconPath);
    // The first layer stays clear.
    const auto clear = _iconMesh->OwnMaterial()->Clone();
    // Cloned before the next two lines empty the first layer, so it keeps the original colour.
    const auto picture = clear->Clone();
    clear->SetMainTexture(nullptr);
    clear->SetMainColor(Color(0, 0, 0, 0));
    picture->SetMainTexture(sprite->Texture());
    _iconMesh->SetMaterials({clear, picture});
  }
  Animate(
      this, Owner()->LocalScale(), Vector3::One(), 0.3,
      [object = Owner()](Vector3 scale) { object->SetLocalScale(scale); }, {.Ease = Ease::OutBack});
}

void GiftIconController::OnLateFrame() {
  if (const Camera* camera = Camera::Main()) Owner()->SetRotation(camera->Owner()->Rotation());
}

}  // namespace Zorvan
