// The half of MotionController that plays emotes and looks after what the hands hold.

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/motion/EquipItemAnimatorController.h"
#include "app/avatar/motion/IKPositionFitter.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/MainSystem.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"
#include "engine/animation/Animator.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr std::int32_t TextEmoteItemId = 3990001;
constexpr std::string_view RightHandHoldPoint = "hand_attach_R";
// MotionState counts from None = -1, so RightHand is layer 3. Reordering the enum would make the
// fades below act on another layer.
constexpr int RightHandLayer = static_cast<int>(MotionController::MotionState::RightHand);
constexpr double PutAwaySeconds = 0.2;
constexpr double HoldPoseFadeSeconds = 0.5;

// Null stands for a plain emote. Both helpers below answer false for it, so it counts as first and
// last step at once: it clears away the old prop before it plays and gives the hands back
// afterwards.
const MasterSequentialEmote* SequentialStepOf(const MasterAvatarEmoteRecord& emote) {
  if (!emote.IsSequentialEmote()) return nullptr;
  return MasterDataManager::Current()
      .SequentialEmote->GetRecordsByGroupId(*emote.sequential_emote_group_id)
      .FirstOrNone(&MasterSequentialEmote::EmoteId, emote.id);
}

bool HasNextStep(const MasterSequentialEmote* step) {
  return step && !MasterDataManager::Current().SequentialEmote->IsLastSequentialEmote(
                     step->GroupId, step->EmoteId);
}

bool IsLaterStep(const MasterSequentialEmote* step) {
  return step && !MasterDataManager::Current().SequentialEmote->IsFirstSequentialEmote(
                     step->GroupId, step->EmoteId);
}

// Prefers the row for the given state and falls back to the standing one: without a row for Sit
// (1), the row for Stand (0) is taken. Null if neither exists, and the caller then passes on a
// null motion.
const MasterEmote* TextEmoteFor(MotionController::MotionState state) {
  const auto rows = MasterDataManager::Current().Emote->GetRecordsByItemId(TextEmoteItemId);
  for (const auto wanted : {state, MotionController::MotionState::Stand}) {
    const auto found = std::ranges::find(rows, static_cast<int>(wanted), &MasterEmote::State);
    if (found != rows.end()) return *found;
  }
  return nullptr;
}

}  // namespace

Task<> MotionController::PlayEmoteAsync(MasterAvatarEmoteRecord avatarEmote,
                                        EffectSubject cancelledEmoteEffectSubject,
                                        CancelToken token, bool isPosNotReset, bool isPlayInit,
                                        bool isEnableTriggerLoopEnd) {
  // An emote that is over before then leaves the item in the hand.
  CancelSource playing = CancelSource::Linked({token, LifeToken()});
  HideHandHeldItemSoonAsync(playing.Token()).Forget();
  _isMotionPlayInit = isPlayInit;
  _isEnableTriggerLoopEnd = isEnableTriggerLoopEnd;
  _nextMotionIsNotResetPos = isPosNotReset;
  _cancelledEmoteEffectSubject = std::move(cancelledEmoteEffectSubject);

  const MasterSequentialEmote* step = SequentialStepOf(avatarEmote);
  // A later step keeps the prop and the hidden items of the step before it. Anything else starts
  // afresh.
  if (!IsLaterStep(step)) {
    co_await DestroyAttachObjAsync();
    // The wait above listens only to this component's life, so a cancellation during that frame
    // shows up here, before a prop is loaded or a motion begins.
    token.ThrowIfCanceled();
    DisplayExistingItem(true);
  }
  if (!avatarEmote.attach_item_address.empty() && !_emoteAttachObj) {
    AttachItemAsync(avatarEmote, playing.Token()).Forget();
  }
  co_await PlayAvatarMotionAsync(avatarEmote.GetAvatarMotion(), false, RemovingAttachObj(), token,
                                 step);
  // One that still loads is for the next step.
  if (!HasNextStep(step)) playing.Cancel();
  // The hand still has the prop.
  if (HasNextStep(step) && _emoteAttachObj) co_return;
  // Who sits has put it away.
  DisplayHandHeldItem(!IsSit());
  DisplayExistingItem(true);
}

Task<> MotionController::PlayTextEmoteAsync(EffectSubject cancelledEmoteEffectSubject,
                                            CancelToken token, bool isPosNotReset,
                                            bool isPlayInit) {
  _isMotionPlayInit = isPlayInit;
  _nextMotionIsNotResetPos = isPosNotReset;
  // What is said stays to be read when its motion is missing.
  _cancelledEmoteEffectSubject = nullptr;
  // Lives as long as this task, so the subscription still stands while the motion below is
  // awaited.
  SubscriptionBag begun;
  OnStartPlayMotion.Subscribe(begun, [this, effects = std::move(cancelledEmoteEffectSubject)] {
    _cancelledEmoteEffectSubject = effects;
  });
  // Not awaited, unlike in PlayEmoteAsync: no new prop follows that would need the old one gone
  // first.
  DestroyAttachObjAsync().Forget();
  DisplayExistingItem(true);
  const MasterEmote* row = TextEmoteFor(_currentMotionState);
  co_await PlayAvatarMotionAsync(
      row ? MasterDataManager::Current().AvatarMotion->GetRecordById(row->MotionId) : nullptr,
      false, RemovingAttachObj(), token);
  DisplayHandHeldItem(!IsSit());
}

// A cancelled PlayEmoteAsync doesn't reach its last lines, so the hands are given back here.
// Someone seated stays seated: only a standing avatar returns to the default state.
void MotionController::BreakOffEmote() {
  if (!_animator) return;
  _animator->SetBool(ZorvanMotion::SequentialEmoteParam, false);
  if (IsStand()) ChangeDefaultState();
  EndMotion(nullptr, IsStand());
  DisplayHandHeldItem(!IsSit());
  DisplayExistingItem(true);
}

// --- The prop.

Task<> MotionController::AttachItemAsync(MasterAvatarEmoteRecord emote, CancelToken wanted) {
  // The emote is taken by value because its display times are read after the load, when the
  // caller's record may be gone.
  const Ref<SceneObject> parent = Owner()->FindDescendant(emote.attach_item_parent);
  if (!parent) throw std::runtime_error("the avatar has no " + emote.attach_item_parent);
  const Ref<SceneObject> prop = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      emote.attach_item_address, parent, LifeToken());
  // The load follows the component's life and not the emote's, so a prop can arrive after its
  // emote has ended. It is then destroyed before any field refers to it.
  if (wanted.IsCanceled()) co_return Destroy(prop.Get());
  // That of an earlier emote may have come late too.
  DestroyAttachObjAsync().Forget();
  // Set only after the earlier prop is dealt with. The other way round, the call above would
  // destroy the new one.
  _emoteAttachObj = prop;
  prop->SetLocalPose({}, {}, Vector3::One());
  // Hidden with the body, as in the first-person view.
  SceneObjectExtensions::SetLayerRecursively(*prop, parent->Layer);
  // Must come before the loop below. The prop is itself a child of this parent, and while active
  // it would be listed among the items that make room for it.
  prop->SetActive(false);
  for (SceneObject* held : parent->Children()) {
    if (held->IsActiveSelf()) _existingItemList.push_back(held);
  }
  _attachObjController = prop->GetInChildren<EquipItemAnimatorController>(true);
  if (_attachObjController) _attachObjController->Initialize(_ikPositionFitter);
  DisplayAttachItemAsync(emote.start_display_item_seconds, emote.end_display_item_seconds, prop)
      .Forget();

  // Bound to the prop's life: if the prop goes within this frame, the items it displaced are not
  // hidden after they were given back.
  co_await NextFrame(prop->LifeToken());
  DisplayExistingItem(false);
}

Task<> MotionController::DisplayAttachItemAsync(float startDisplayItemSeconds,
                                                float endDisplayItemSeconds,
                                                Ref<SceneObject> attachObj) {
  const CancelToken exists = attachObj->LifeToken();
  co_await Delay(startDisplayItemSeconds, exists);
  attachObj->SetActive(true);
  if (_attachObjController) _attachObjController->PlayIn(*_animator, _currentMotionState);
  if (endDisplayItemSeconds == 0) co_return;
  // Both times count from the start of the display task. With a start of 0.5 and an end of 2, the
  // prop appears at 0.5 seconds, waits 1.5 more and disappears at 2.
  co_await Delay(endDisplayItemSeconds - startDisplayItemSeconds, exists);
  attachObj->SetActive(false);
}

Task<> MotionController::DestroyAttachObjAsync() {
  _attachObjController = nullptr;
  if (!_emoteAttachObj) co_return;
  Destroy(_emoteAttachObj.Get());
  // PlayEmoteAsync sits out this frame before it checks whether a prop is still there. The field
  // isn't reset here, so that check rests on what the Ref says of a destroyed object.
  co_await NextFrame(LifeToken());
}

MotionController::Action MotionController::RemovingAttachObj() {
  // Looks for the prop when the motion ends, not when the callback is made, so one that finished
  // loading in between is removed too.
  return [this] { DestroyAttachObjAsync().Forget(); };
}

// --- What the hands held before.

Task<> MotionController::HideHandHeldItemSoonAsync(CancelToken token) {
  co_await Delay(PutAwaySeconds, token);
  DisplayHandHeldItem(false);
}

void MotionController::DisplayHandHeldItem(bool isDisplay) {
  const SceneObject* hand = _animator ? Owner()->FindDescendant(RightHandHoldPoint) : nullptr;
  if (!hand) return;
  bool holdsAny = false;
  for (SceneObject* held : std::vector(hand->Children())) {
    // The prop's visibility belongs to DisplayAttachItemAsync, and it doesn't count as a held
    // item.
    if (_emoteAttachObj == held) continue;
    held->SetActive(isDisplay);
    holdsAny = true;
  }
  // With nothing to hold, the layer keeps its weight, so an empty hand doesn't take up the holding
  // pose.
  if (!holdsAny) return;
  // Showing can follow hiding within the half second of a fade. The old fade must stop, or both
  // would write the same weight; the new one goes on from the weight reached so far.
  _holdPoseFade.Stop();
  _holdPoseFade = Animate(
      _animator, _animator->LayerWeight(RightHandLayer), isDisplay ? 1.0f : 0.0f,
      HoldPoseFadeSeconds,
      [animator = _animator](float weight) { animator->SetLayerWeight(RightHandLayer, weight); });
}

void MotionController::DisplayExistingItem(bool isDisplay) {
  for (const Ref<SceneObject>& item : _existingItemList) {
    if (item) item->SetActive(isDisplay);
  }
  // The list is kept while the items are hidden and emptied once they are shown, so showing them
  // again does nothing until another prop displaces something.
  if (isDisplay) _existingItemList.clear();
}

}  // namespace Zorvan
