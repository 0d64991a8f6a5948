/*
 * Plays a motion or emote from its record: loads the clips, puts them into the animator's slots,
 * starts the state and waits for its end. Meanwhile the character's own controllers are switched
 * off, and EndMotion switches them on again if no later motion has taken over. That is decided by
 * _turn, from which a motion takes a token that is checked when it ends. Loops last until
 * TriggerLoopEnd, which move input reaches through ResetLoopParameter. Each clip that is loaded
 * must be released once, on whichever path the motion ends.
 */
#include "app/avatar/motion/MotionController.h"

#include <algorithm>
#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/emote/SequentialEmoteController.h"
#include "app/avatar/motion/EquipItemAnimatorController.h"
#include "app/avatar/motion/IKPositionFitter.h"
#include "app/avatar/motion/MotionPlaySe.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarMotionController.h"
#include "app/masterdata/controllers/MasterSequentialEmoteController.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/EnumItemCategory.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/Animator.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr int StandLayer = 0;
constexpr int SitLayer = 1;
constexpr double LoadTimeoutSeconds = 1;
constexpr double ResetSeconds = 0.1;

// The reindeer has four legs to sit and lie down with.
constexpr std::string_view ReindeerBody = "ch101_bdy_001";
constexpr std::pair<std::string_view, std::string_view> ReindeerMotions[] = {
    {"座る", "Motions/Vodedoz/vodedoz01_sit01"},
    {"ベッドで寝る", "Motions/Vodedoz/vodedoz01_lie02"}};

bool IsScreenRotating() {
  const Ref<GlobalUIManager> globalUi = MainSystem::Instance()->GlobalUIManager;
  return globalUi && globalUi->IsScreenRotating();
}

// All who dance the same come into step within a few rounds, whenever they began and however late
// that was heard of: each keeps to the same clock, and hurries or dawdles a little until it does.
Task<> DanceInStepAsync(Ref<Animator> animator, int layer, float speed, CancelToken token) {
  // Limits the correction to a quarter of the speed either way, so that catching up is hardly
  // seen.
  constexpr double MostHaste = 0.25;
  for (; animator; co_await NextFrame(token)) {
    const AnimatorStateInfo state = animator->CurrentState(layer);
    // That of a later emote, where one follows the other without an end.
    const std::shared_ptr<const AnimationClip> clip = animator->ClipOf(ZorvanMotion::EMOTE_LOOP);
    const float length = clip ? clip->Length() : 0;
    // Outside the loop itself the speed is left as it is; a clip without length would also divide
    // by zero below.
    if (state.Name != ZorvanMotion::EmoteLoopStayState || length <= 0) continue;
    const double rounds = App::Current().Time().GameTime() * std::abs(speed) / length;
    // The difference to the nearest whole round, from -0.5 to 0.5. With 2.5 rounds on the clock
    // and 1.3 played, 1.2 leaves 0.2: the clip runs 1.2 times as fast. A difference of 0.7 leaves
    // -0.3, limited to -0.25, so it slows to 0.75.
    const double behind = std::remainder(rounds - state.NormalizedTime, 1);
    const double haste = std::clamp(behind, -MostHaste, MostHaste);
    animator->SetFloat(ZorvanMotion::EmoteLoopSpeed, speed * static_cast<float>(1 + haste));
  }
}

// Hands the clip to a wait that is still open, and else lets go of it again.
Task<> DeliverClipAsync(std::string address, CompletionSource<MotionController::Clip> wait) {
  MotionController::Clip clip;
  try {
    clip = co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AnimationClip>(address);
  } catch (...) {
    // Frees the waiting motion at once; otherwise it would sit out the whole timeout before it
    // learned of the failure.
    wait.TrySetResult(nullptr);
    throw;
  }
  if (!wait.TrySetResult(clip)) MotionController::ReleaseAssets({address});
}

}  // namespace

void MotionController::OnCreate() {
  Owner()->SetLocalPose({}, {}, Owner()->LocalScale());
}

void MotionController::OnDestroyed() {
  _moveInputDisposable.Dispose();
  ReleaseAssets(std::exchange(_releaseAssets, {}));
  // The controllers sit around the model and can outlive it, so a model destroyed in the middle of
  // a motion must not leave them switched off.
  LetGoOfCharacter();
}

void MotionController::SetAnimator(Ref<Animator> animator) {
  _animator = animator;
  if (_ikPositionFitter) return;
  _ikPositionFitter = Owner()->GetOrAdd<IKPositionFitter>();
  _ikPositionFitter->SetAnimator(animator);
  Owner()->GetOrAdd<MotionPlaySe>();
}

void MotionController::SetAnimatorCullingMode(AnimatorCullingMode mode) {
  if (_animator) _animator->CullingMode = mode;
}

void MotionController::SetDefaultAvatarController(Ref<Component> controller) {
  _defaultAvatarController = controller;
  // In this scene no network controller is looked up, so IsRemote answers false there.
  if (!IsMyRoomScene()) _networkAvatarController = GetInParents<NetworkAvatarController>();
}

bool MotionController::IsDefaultState() const {
  return _animator && _animator->CurrentState(StandLayer).Name == ZorvanMotion::DefaultState;
}

bool MotionController::IsMyRoomScene() {
  return App::Current().Scenes().IsLoaded("MyRoom");
}

bool MotionController::IsRemote() const {
  return _networkAvatarController && !_networkAvatarController->IsLocal;
}

// --- A motion from its record to its end.

Task<> MotionController::PlayMotionAsync(const MasterAvatarMotion* motionData, bool isMirror,
                                         Action endMotionCallback, CancelToken token) {
  DisplayHandHeldItem(false);
  DestroyAttachObjAsync().Forget();
  co_await PlayAvatarMotionAsync(motionData, isMirror, std::move(endMotionCallback), token);
  DisplayHandHeldItem(true);
}

Task<> MotionController::PlayAvatarMotionAsync(const MasterAvatarMotion* motionData, bool isMirror,
                                               Action endMotionCallback, CancelToken token,
                                               const MasterSequentialEmote* sequentialEmoteMaster) {
  // A single motion clears what an earlier sequence set. A step of a sequence leaves the flag to
  // PlaySequentialStepAsync.
  if (!sequentialEmoteMaster) _animator->SetBool(ZorvanMotion::SequentialEmoteParam, false);
  if (!motionData) co_return EndWithoutPlaying(endMotionCallback, {});
  MotionTurn::Token turn;
  if (motionData->StateChange != 0) {
    _currentMotionState = MotionState{motionData->StateChange};
    // By now, so that nothing that ends while the clips load gets them up again.
    turn = _turn.Take();
  }

  const bool isLoop = !motionData->LoopAnimAddress.IsEmpty();
  Addresses addresses = ClipAddressesOf(*motionData), loaded;
  // A one-shot needs its first clip alone; a loop needs the way in, the loop and the way out, in
  // this order.
  addresses.resize(isLoop ? 3 : 1);
  std::vector<Clip> clips;
  for (const std::string& address : addresses) {
    // The clips come one after another, each with its own timeout, so a loop may take up to three
    // seconds before it is given up.
    const Clip clip = co_await LoadClipAsync(address, token);
    // Just the clips that arrived are handed on for release; DeliverClipAsync sees to one that
    // arrives after its timeout.
    if (!clip) co_return EndWithoutPlaying(endMotionCallback, loaded, turn);
    clips.push_back(clip);
    loaded.push_back(address);
  }
  co_await PlayMotionWithClipsAsync(motionData, std::move(clips), isLoop, isMirror,
                                    MasterAvatarMotionExtensions::IsEmote(*motionData), loaded,
                                    std::move(endMotionCallback), token, sequentialEmoteMaster);
}

MotionController::Addresses MotionController::ClipAddressesOf(
    const MasterAvatarMotion& motion) const {
  for (const auto& [name, clips] : ReindeerMotions) {
    if (!Name().starts_with(ReindeerBody) || motion.MotionName != name) continue;
    const std::string stem(clips);
    // Same order as the record's three addresses. The number of clips used still follows the
    // record, whose loop address decides between one and three.
    return {stem + "_s", stem + "_l", stem + "_e"};
  }
  return {motion.StartAnimAddress, motion.LoopAnimAddress, motion.EndAnimAddress};
}

// None when it does not come in time, or is no longer wanted.
Task<MotionController::Clip> MotionController::LoadClipAsync(std::string address,
                                                             CancelToken token) {
  if (address.empty() || token.IsCanceled() || IsDestroyed()) co_return nullptr;
  const CompletionSource<Clip> wait;
  // Tied to the caller and to this component, so that a cancel or destruction also ends the wait
  // early, with no clip.
  CancelSource patience = CancelSource::Linked({token, LifeToken()});
  Delay(LoadTimeoutSeconds, patience.Token()).OnEnd([wait] { wait.TrySetResult(nullptr); });
  // Runs on by itself: the timeout ends the wait, not the load. That is why it gets its own copy
  // of the address and may find the wait closed.
  DeliverClipAsync(address, wait).Forget();
  const Clip clip = co_await wait.GetTask();
  // Ends the timer of a load that was in time. The result is already set, so its attempt to set
  // null has no effect.
  patience.Cancel();
  co_return clip;
}

void MotionController::EndWithoutPlaying(const Action& endMotionCallback, const Addresses& loaded,
                                         const MotionTurn::Token& turn) {
  // Where the turn belongs to another motion, the character is left to it: this request just
  // returns its clips and reports its end.
  if (_animator && _turn.IsFor(turn)) {
    // The pose of an emote that made way for this request.
    if (_holdsCharacter) ChangeDefaultState();
    return MotionEnd(endMotionCallback, loaded);
  }
  ReleaseAssets(loaded);
  if (endMotionCallback) endMotionCallback();
}

Task<> MotionController::PlayMotionWithClipsAsync(
    const MasterAvatarMotion* motionData, std::vector<Clip> clips, bool isLoop, bool isMirror,
    bool isEmote, Addresses useClipAddressList, Action endMotionCallback, CancelToken token,
    const MasterSequentialEmote* sequentialEmoteMaster) {
  // Bound to the scope, so the clips are also returned when a cancelled wait throws out of this
  // function.
  const AtEnd release([&] { ReleaseAssets(useClipAddressList); });
  // The flag is used up here, by this motion alone. If it was set, the end brings neither the
  // callback nor the return to the origin.
  const Action atEnd = [this, endMotionCallback,
                        isDropped = std::exchange(_nextMotionIsNotResetPos, false)] {
    if (isDropped) return;
    if (endMotionCallback) endMotionCallback();
    ResetPosRotation();
  };
  // A motion that changes no state plays just in the state it was made for: one for sitting, asked
  // for while standing, ends here unplayed. The callback and OnEndMotion still come, so whoever
  // waits is not left hanging.
  const MotionState needed{motionData->State};
  if (needed != _currentMotionState && motionData->StateChange == 0)
    co_return EndMotion(atEnd, _turn.IsFor(nullptr));

  const int layer = needed == MotionState::Sit && IsSit() ? SitLayer : StandLayer;
  // Whoever does something else has let go of what they stood at.
  const bool isHandsOn = !isEmote && motionData->StateChange == 0;
  MotionTurn::Token turn;
  // A motion on the seated layer takes no turn. The motion that sat the character down keeps its
  // own, so the end of an emote in the seat does not get it up.
  if (layer == StandLayer) turn = _turn.Take(isHandsOn ? endMotionCallback : nullptr);
  SetEnableCharacterControllers(false);
  // The clips and speeds have to be in place before StartState plays a state that uses them.
  PrepareAnimator(*motionData, clips, isLoop, isEmote);
  StartState(layer, isLoop, isEmote, isMirror);
  OnStartPlayMotion.Publish();
  CancelSource playing = CancelSource::Linked({token, LifeToken()});
  // Stops the two helpers below on each way out; they would otherwise go on to steer the speed of
  // a following emote or end its loop.
  const AtEnd played([&] { playing.Cancel(); });
  if (isLoop && isEmote) {
    const float speed = motionData->LoopAnimSpeed.value_or(0);
    DanceInStepAsync(_animator, layer, speed, playing.Token()).Forget();
    if (CanMoveEndLoop()) EndLoopOfHeldKeyAsync(layer, playing.Token()).Forget();
  }
  if (sequentialEmoteMaster) {
    const bool isLast = co_await PlaySequentialStepAsync(sequentialEmoteMaster, layer, token);
    // Between the steps of a sequence nothing is ended: the controllers stay off and the callback
    // waits.
    if (!isLast || needed != MotionState::Stand) co_return;
  } else {
    co_await WaitForStateAsync(layer, ZorvanMotion::DefaultState, 0, token);
  }
  // A motion that was overtaken still reports its end, but does not switch on the controllers that
  // the later one has switched off.
  if (_animator) EndMotion(atEnd, _turn.IsFor(turn));
}

void MotionController::PrepareAnimator(const MasterAvatarMotion& motion,
                                       const std::vector<Clip>& clips, bool isLoop, bool isEmote) {
  using namespace ZorvanMotion;
  _animator->SetFloat(isEmote ? EmoteInSpeed : MotionInSpeed, motion.StartAnimSpeed.value_or(0));
  // Leaves before the subscription to the move input, so moving does not cut a one-shot short.
  if (!isLoop) return isEmote ? OverrideEmoteClip(clips.at(0)) : OverrideMotionClip(clips.at(0));

  _animator->SetFloat(isEmote ? EmoteLoopSpeed : MotionLoopSpeed, motion.LoopAnimSpeed.value_or(0));
  _animator->SetFloat(isEmote ? EmoteOutSpeed : MotionOutSpeed, motion.EndAnimSpeed.value_or(0));
  // Emotes and other motions have separate slots and speeds, so an emote in a seat does not
  // replace the clips of the sitting under it.
  if (isEmote) {
    OverrideEmoteClipWithLoop(clips.at(0), clips.at(1), clips.at(2));
  } else {
    OverrideMotionClipWithLoop(clips.at(0), clips.at(1), clips.at(2));
  }
  if (CanMoveEndLoop()) EndLoopOnMove();
}

void MotionController::StartState(int layer, bool isLoop, bool isEmote, bool isMirror) {
  using namespace ZorvanMotion;
  // What was meant for an earlier motion must not end this one.
  if (layer == StandLayer) _animator->ResetTrigger(LoopEndTrigger);
  // A seat that is taken from the other side stays so under an emote.
  if (layer == StandLayer || !isEmote) _animator->SetBool(MirrorParam, isMirror);
  const AnimatorName state = isEmote ? (isLoop ? EmoteLoopInState : EmoteOneShotState)
                                     : (isLoop ? MotionLoopInState : MotionOneShotState);
  // Time counts in rounds, so 1 or more means the present state has played through. Then, or if
  // _isMotionPlayInit is set, the new state is told to begin at 0; otherwise the start is left to
  // Play.
  const bool isOver = _animator->CurrentState(layer).NormalizedTime >= 1;
  _animator->Play(state, layer, _isMotionPlayInit || isOver ? std::optional(0.0f) : std::nullopt);
}

void MotionController::EndLoopOnMove() {
  // The former subscription is dropped first, or one press would be handled once for each loop
  // begun since.
  _moveInputDisposable.Dispose();
  _moveInputDisposable = MainSystem::Instance()->InputManager->OnMoveInputObservable().Subscribe(
      this, [this](const InputContext& context) { ResetLoopParameter(context); });
}

// One that went down before the loop began says nothing more.
Task<> MotionController::EndLoopOfHeldKeyAsync(int layer, CancelToken token) {
  co_await WaitForStateAsync(layer, ZorvanMotion::EmoteLoopStayState, 0, token);
  const Vector2 move = MainSystem::Instance()->InputManager->Actions().Player.Move.Value();
  // Passed off as a fresh press, so that it meets the same conditions as a real one. With no key
  // held the value is zero, and ResetLoopParameter ignores it.
  ResetLoopParameter({InputPhase::Performed, move});
}

// Also ends with the animator.
Task<> MotionController::WaitForStateAsync(int layer, AnimatorName name, float normalizedTime,
                                           CancelToken token) {
  return WaitUntil(
      [=, animator = _animator] {
        if (!animator) return true;
        const AnimatorStateInfo state = animator->CurrentState(layer);
        // A state just asked for by Play may still be pending while the layer reports the old one.
        // Without the last condition, a motion started from the default state could count as
        // finished at once.
        return state.Name == name && state.NormalizedTime >= normalizedTime &&
               !animator->HasPendingState(layer);
      },
      token);
}

// Tells whether it was the last.
Task<bool> MotionController::PlaySequentialStepAsync(const MasterSequentialEmote* step, int layer,
                                                     CancelToken token) {
  const bool isLast = MasterDataManager::Current().SequentialEmote->IsLastSequentialEmote(
      step->GroupId, step->EmoteId);
  // Set before the wait, so that the animator knows while the clip still plays whether another
  // step follows.
  _animator->SetBool(ZorvanMotion::SequentialEmoteParam, !isLast);
  co_await WaitForStateAsync(layer, ZorvanMotion::EmoteOneShotState, 1, token);
  const Ref<GlobalUIManager> ui = MainSystem::Instance()->GlobalUIManager;
  // The local player's sequence goes on when its own avatar is done; other people's avatars play
  // the same steps and must not advance it.
  if (!IsRemote() && ui && ui->SequentialEmoteController) {
    ui->SequentialEmoteController->SequentialMotionCompletionSource().TrySetResult(true);
  }
  if (isLast) DestroyAttachObjAsync().Forget();
  co_return isLast;
}

void MotionController::MotionEnd(const Action& endMotionCallback,
                                 const Addresses& useClipAddressList) {
  ReleaseAssets(useClipAddressList);
  EndMotion(endMotionCallback, true);
}

void MotionController::EndMotion(const Action& endMotionCallback, bool standsUp) {
  // Comes before the state changes: the callback still finds the old motion state and the
  // controllers switched off.
  if (endMotionCallback) endMotionCallback();
  if (const EffectSubject effects = _cancelledEmoteEffectSubject) effects->Publish();
  // Not done where a later motion, or the sitting under an emote, still has the turn and needs the
  // controllers off.
  if (standsUp) {
    _currentMotionState = MotionState::Stand;
    SetEnableCharacterControllers(true);
  }
  DestroyAttachObjAsync().Forget();
  OnEndMotion.Publish();
}

// --- Ending a loop.

// The keys that choose a row of a dialog get nobody up.
void MotionController::ResetLoopParameter(const InputContext& context) {
  if (PlayerHold::IsAny()) return;
  // Letting go of the stick is input too, with a length of about zero, and must not end the loop.
  const bool isMoved = context.Value.Length() >= 1e-5f;
  if (_animator && context.Phase == InputPhase::Performed && isMoved) TriggerLoopEnd();
}

void MotionController::TriggerLoopEnd() {
  if (!_animator || IsDefaultState() || IsScreenRotating()) return;
  for (const int layer : {SitLayer, StandLayer}) {
    const AnimatorName state = _animator->CurrentState(layer).Name;
    // A trigger stays set until a transition uses it up. Set on the way in, it would end the loop
    // as soon as it began; on the way out, it would be left over for a later one.
    if (state == ZorvanMotion::EmoteLoopInState || state == ZorvanMotion::EmoteLoopEndState) return;
  }
  _animator->SetTrigger(ZorvanMotion::LoopEndTrigger);
  OnTriggerLoopEnd.Publish();
  // The prop waits for the avatar to enter its closing state, so it has to be told now, before the
  // animator gets there.
  if (_attachObjController) _attachObjController->LoopEnd(*_animator, _currentMotionState);
  // Dropped just here, after the trigger is set: a press that was refused above leaves the
  // subscription in place, and a later one can still end the loop.
  _moveInputDisposable.Dispose();
  _ikPositionFitter->MotionTriggerLoopEnd();
}

void MotionController::ChangeDefaultState() {
  if (!_animator) return;
  _animator->ResetTrigger(ZorvanMotion::LoopEndTrigger);
  // Both layers go back, since the motion to be broken off may run on either.
  for (const int layer : {StandLayer, SitLayer}) _animator->Play(ZorvanMotion::DefaultState, layer);
}

// --- Hands.

Task<> MotionController::PlayEquipMotion(const MasterAvatarMotion* motionData, CancelToken token) {
  const MotionState hand{motionData->State};
  if (hand != MotionState::LeftHand && hand != MotionState::RightHand) co_return;
  const Clip clip = co_await LoadClipAsync(motionData->LoopAnimAddress, token);
  if (!clip) co_return;
  // The pose stays on the hand after this returns, so its clip is kept until the component is
  // destroyed.
  _releaseAssets.push_back(motionData->LoopAnimAddress);
  const bool isLeft = hand == MotionState::LeftHand;
  isLeft ? OverrideLeftHandMotionClip(clip) : OverrideRightHandMotionClip(clip);
  // For hands too, the number of the state is that of the animator layer.
  _animator->Play(isLeft ? ZorvanMotion::LeftHandState : ZorvanMotion::RightHandState,
                  motionData->State);
}

void MotionController::RemoveEquipMotion(EnumMenuCategory category) {
  if (category == EnumMenuCategory::Hand || category == EnumMenuCategory::Handheld) {
    OverrideLeftHandMotionClip(nullptr);
  }
}

// --- The character around the model.

void MotionController::SetEnableCharacterControllers(bool enable) {
  // Remembers who switched the controllers off, so that LetGoOfCharacter does not switch them on
  // without having held them.
  _holdsCharacter = !enable;
  if (_defaultAvatarController) _defaultAvatarController->SetEnabled(enable);
  SetNetworkAvatarMove(enable);
}

void MotionController::LetGoOfCharacter() {
  if (_holdsCharacter) SetEnableCharacterControllers(true);
}

void MotionController::SetNetworkAvatarMove(bool canMove) {
  // The network controller is not disabled, as the local one is; it is just kept from updating the
  // move input.
  if (_networkAvatarController) _networkAvatarController->CanUpdateMoveInput = canMove;
}

void MotionController::ResetPosRotation() {
  const Vector3 position = Owner()->LocalPosition();
  const Quaternion rotation = Owner()->LocalRotation();
  // Starts from the pose at the time of the call and scales it away: an offset of 0.4 is 0.2 when
  // way is 0.5 and 0 at the end. This takes out any shift the motion left between model and
  // character.
  Animate(this, ResetSeconds, [=, this](float way) {
    Owner()->SetLocalPosition(position * (1 - way));
    Owner()->SetLocalRotation(Quaternion::Slerp(rotation, {}, way));
  });
}

void MotionController::SetEnableIK(InteractableType type, bool enable, Vector3 defaultCharacterPos,
                                   Vector3 interactCharacterPos) {
  _ikPositionFitter->SetEnableFootIK(type, enable, defaultCharacterPos, interactCharacterPos);
}

float MotionController::InteractSeatPositionHeightOffset() const {
  return _ikPositionFitter->InteractSeatPositionHeightOffset;
}
float MotionController::InteractSeatPositionForwardOffset() const {
  return _ikPositionFitter->InteractSeatPositionForwardOffset;
}
float MotionController::InteractSleepPositionHeightOffset() const {
  return _ikPositionFitter->InteractSleepPositionHeightOffset;
}
float MotionController::InteractSleepPositionForwardOffset() const {
  return _ikPositionFitter->InteractSleepPositionForwardOffset;
}

// --- The animator's slots.

void MotionController::OverrideMotionClip(Clip clip) {
  // The animator's states refer to fixed slots, and a new motion swaps the clip in its slot
  // instead of adding a state. Here and below the animator is used unchecked, so SetAnimator has
  // to come first.
  _animator->OverrideClip(ZorvanMotion::MOTION_ONE_SHOT, clip);
}

void MotionController::OverrideEmoteClip(Clip clip) {
  _animator->OverrideClip(ZorvanMotion::EMOTE_ONE_SHOT, clip);
}

void MotionController::OverrideMotionClipWithLoop(Clip in, Clip loop, Clip out) {
  _animator->OverrideClip(ZorvanMotion::MOTION_IN, in);
  _animator->OverrideClip(ZorvanMotion::MOTION_LOOP, loop);
  _animator->OverrideClip(ZorvanMotion::MOTION_OUT, out);
}

void MotionController::OverrideEmoteClipWithLoop(Clip in, Clip loop, Clip out) {
  _animator->OverrideClip(ZorvanMotion::EMOTE_IN, in);
  _animator->OverrideClip(ZorvanMotion::EMOTE_LOOP, loop);
  _animator->OverrideClip(ZorvanMotion::EMOTE_OUT, out);
}

void MotionController::OverrideRightHandMotionClip(Clip clip) {
  _animator->OverrideClip(ZorvanMotion::RIGHT_HAND, clip);
}

void MotionController::OverrideLeftHandMotionClip(Clip clip) {
  _animator->OverrideClip(ZorvanMotion::LEFT_HAND, clip);
}

// Needs no controller, so that DeliverClipAsync can return a clip even after the one that asked
// for it is gone. An address is released as often as it is listed, which has to match the number
// of loads.
void MotionController::ReleaseAssets(const Addresses& assetAddressList) {
  // When the app closes the assets go before the flows that hold them.
  if (App::Current().IsQuitting()) return;
  for (const std::string& address : assetAddressList) {
    MainSystem::Instance()->RemoteAssets->ReleaseAsset(address);
  }
}

}  // namespace Zorvan
