/*
 * Fills a list row with an area motion's icon and name and plays the motion on a click. The click
 * handler reads the row's data at that moment, starts the play without waiting for it, and then
 * runs the data's own callback. The button stays off during the play and afterwards takes its
 * state from whatever row the item then holds.
 */
#include "app/emote/area/AreaMotionScrollItem.h"

#include <optional>

#include "app/emote/area/AreaMotionController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaMotionController.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

void AreaMotionScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] {
    const std::optional<AreaMotionScrollData> row = Row();
    if (!row) return;
    PlayAsync(*row).Forget();
    row->OnClick();
  });
}

void AreaMotionScrollItem::OnUpdateItemData(const AreaMotionScrollData& data) {
  const MasterAreaMotion& record = *data.Controller->Record;
  Owner()->SetName("motion" + std::to_string(record.MotionId));
  PictureSlot::Show(_icon,
                    PictureSource::Asset(MasterAreaMotionController::LocalizedAssetId(record)));
  const auto* motion = MasterDataManager::Current().AvatarMotion->GetRecordById(record.MotionId);
  // A motion without an avatar motion record gets an empty name, so no text of an earlier row
  // stays.
  _motionName->SetText(motion ? MasterAvatarMotionExtensions::LocalizedMotionName(*motion) : "");
  _button->SetInteractable(data.Controller->IsPlayable);
}

// Takes the data by value, so the controller stays alive across the wait even if the row changes.
Task<> AreaMotionScrollItem::PlayAsync(AreaMotionScrollData data) {
  _button->SetInteractable(false);
  co_await data.Controller->PlayAsync();
  // The list may have been filled anew while the question stood.
  if (!IsDestroyed() && Row()) _button->SetInteractable(Row()->Controller->IsPlayable);
}

}  // namespace Zorvan
