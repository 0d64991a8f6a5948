/*
 * Loads the stand that belongs to a gift item onto a stage and writes the message on its boards.
 * Loading runs on its own, so a message that comes meanwhile is stored in _message, and the last
 * one is written when the stand is there. The stage can be taken down while the stand loads, so
 * _stage is tested again afterwards.
 */
#include "app/live/flowerstand/FlowerStandPreview.h"

#include "app/economy/shop/preview/PreviewSwipe.h"
#include "app/live/flowerstand/FlowerStandMessageBoardMessageSetter.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/RoomKinds.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/tables/GiftTables.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"

namespace Zorvan {

void FlowerStandPreview::InitAsync(std::int32_t itemId, GiftMessageInfo giftMessageInfo) {
  _message = std::move(giftMessageInfo);
  LoadAsync(itemId).Forget();
}

Task<> FlowerStandPreview::LoadAsync(std::int32_t itemId) {
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(itemId);
  const MasterLiverGift* gift = item ? MasterItemExtensions::GetLiverGift(*item) : nullptr;
  // Param1 of the gift holds the item id of its stand; a miss at any step leaves stand null.
  const MasterInterior* stand =
      gift ? MasterDataManager::Current().Interior->GetRecordByItemId(gift->Param1) : nullptr;
  if (!stand) co_return;
  // The picture takes the size that the layout gives it.
  co_await NextFrame(LifeToken());
  _stage = ShopPreviewStage::Create(*_rawImage);
  _rawImage->Owner()->GetOrAdd<PreviewSwipe>()->OnSwipe.AddListener([this](float way) {
    if (_stage) _stage->Turn(way);
  });
  co_await _stage->ShowInteriorAsync(
      stand->FileName, itemId,
      stand->PartsType == static_cast<std::int32_t>(InteriorPartType::Curtain));
  // StopPreview may have run during the load.
  if (!_stage) co_return;
  // So near that the message can be read.
  Needed(_stage->GetInChildren<Camera>()).FieldOfView *= 0.76f;
  if (_message) UpdatePreview(*_message);
}

void FlowerStandPreview::UpdatePreview(GiftMessageInfo giftMessageInfo) {
  _message = std::move(giftMessageInfo);
  // Nothing to write on yet, but LoadAsync picks the message up at its end.
  if (!_stage) return;
  _stage->Owner()->GetOrAdd<UI::FlowerStandMessageBoardMessageSetter>()->SetGiftMessageInfo(
      *_message);
}

// May be called again, as by a closing dialog and then by OnDestroyed: without a stage it does
// nothing.
void FlowerStandPreview::StopPreview() {
  if (_stage) Destroy(_stage->Owner());
  _stage = nullptr;
}

}  // namespace Zorvan
