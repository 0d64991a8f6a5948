/*
 * Plays the motions for worn items one after another, each awaited before the next.
 */
#include "app/avatar/character/HoldThings.h"

#include "app/avatar/motion/MotionController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHandHeldItemController.h"

namespace Zorvan {

// The list is taken by value, so the coroutine keeps its own copy while suspended.
Task<> HoldThingsAsync(Ref<MotionController> motions, AvatarEquipData worn, CancelToken token) {
  for (const AvatarEquipData::Equip& equip : worn.EquipItems) {
    const auto* hold =
        MasterDataManager::Current().HandHeldItem->GetAvatarMotion(equip.Part.ItemId);
    if (hold && motions) co_await motions->PlayEquipMotion(hold, token);
  }
}

}  // namespace Zorvan
