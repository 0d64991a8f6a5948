/*
 * Fetches the combined texture for a gifted item and puts it on the frame as a sprite.
 */
#include "app/room/furniture/RoomPhotoItemController.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/assets/textures/TextureProcessingManager.h"
#include "app/core/MainSystem.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

Task<> RoomPhotoItemController::InitAsync(Box<GiftedItemInfo> giftedItemInfo,
                                          std::int32_t masterItemId) {
  const auto photo =
      co_await MainSystem::Instance()->TextureProcessingManager->GetOrCreateCombinedTextureAsync(
          giftedItemInfo, masterItemId);
  // Looked at after the wait, when either may be absent; the frame then stays as it was.
  if (!photo || !_spriteRenderer) co_return;
  // The pivot (0, 0) fits an object that stands at the picture's corner.
  _spriteRenderer->SetSprite(
      std::make_shared<Sprite>(photo, Rect(0, 0, photo->Width(), photo->Height()), Vector2(0, 0)));
}

Task<> RoomPhotoItemController::InitAsync(const ItemDetails& itemDetails) {
  return InitAsync(itemDetails.GiftedItemInfo, itemDetails.MasterItemId);
}

}  // namespace Zorvan
