/*
 * Swaps clips in the preview's animator for items that bring their own motion.
 * LoadOverrideAnimation looks the motion up by part, notes its state under the item's category and
 * starts a load; ResetOverrideAnimation uses that note to cancel the load and clear the slot.
 * SetAnimator has to come first, because a clip set without an animator is dropped.
 */
#include "app/avatar/editor/preview/AvatarMotionLoader.h"

#include "app/avatar/assembly/LoadFor.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHandHeldItemController.h"
#include "app/masterdata/tables/MotionTables.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/core/Restart.h"

namespace Zorvan {

void AvatarMotionLoader::SetAnimator(Ref<Animator> animator) {
  _avatarAnimator = std::move(animator);
}

void AvatarMotionLoader::LoadOverrideAnimation(const CreateAvatarEquipItem& equipItem) {
  // Comes before the early return, so an item without a motion still ends the one before it in its
  // category.
  ResetOverrideAnimation(equipItem.ItemCategory);
  const auto* motion =
      MasterDataManager::Current().HandHeldItem->GetAvatarMotion(equipItem.PartsID);
  if (!motion || !AssetLoader::Current().Has(motion->LoopAnimAddress)) return;
  const MotionState state = ConvertIntToMotionState(motion->State);
  ChangeAnimation& change = _changeAnimations[equipItem.ItemCategory];
  change.State = state;
  PlayAsync(motion->LoopAnimAddress, state, Restart(change.Loading, {LifeToken()})).Forget();
}

Task<> AvatarMotionLoader::PlayAsync(std::string address, MotionState state, CancelToken token) {
  SetOverrideAnimationClip(co_await LoadForAsync<AnimationClip>(Owner(), address, token), state);
}

void AvatarMotionLoader::SetOverrideAnimationClip(std::shared_ptr<const AnimationClip> clip,
                                                  MotionState motionState) {
  constexpr const char* slots[] = {"Stand", "Sit", "LeftHand", "RightHand"};
  // None is -1 and must not reach the array. The other states index it directly, so LeftHand,
  // which is 2, gives slots[2].
  if (motionState == MotionState::None || !_avatarAnimator) return;
  _avatarAnimator->OverrideClip(slots[static_cast<int>(motionState)], std::move(clip));
}

void AvatarMotionLoader::ResetOverrideAnimation(EnumItemCategory itemCategory) {
  if (const auto swap = _changeAnimations.extract(itemCategory)) {
    // Canceled before the slot is cleared, so that a load still under way does not fill it again.
    swap.mapped().Loading.Cancel();
    SetOverrideAnimationClip(nullptr, swap.mapped().State);
  }
}

AvatarMotionLoader::MotionState AvatarMotionLoader::ConvertIntToMotionState(int state) {
  // Accepts 0 to 3. A 4 becomes None, which SetOverrideAnimationClip ignores.
  const bool isKnown = state >= 0 && state <= static_cast<int>(MotionState::RightHand);
  return isKnown ? static_cast<MotionState>(state) : MotionState::None;
}

}  // namespace Zorvan
