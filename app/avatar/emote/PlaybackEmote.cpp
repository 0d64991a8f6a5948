/*
 * Plays emotes on an avatar's model, together with their effects and the balloons for its words.
 * The motion itself is left to MotionController, while effects are loaded alongside it without
 * holding it up. One subject ties them together: when it fires, the current effect life is
 * cancelled and a new one takes its place. Balloons have a second source, _words, which lets new
 * words replace the old ones. Code that starts an effect must therefore fire the subject first and
 * take its token afterwards.
 */
#include "app/avatar/emote/PlaybackEmote.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/emote/EffectController.h"
#include "app/avatar/emote/EffectManager.h"
#include "app/avatar/emote/TextEmoteEffect.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/animation/Animator.h"
#include "engine/animation/HumanBone.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {
constexpr float EffectAboveHips = 1.1f;
constexpr double BalloonDelay = 0.1;
}  // namespace

PlaybackEmote::PlaybackEmote() {
  _cancelledEmoteEffectSubject->Subscribe(
      _subscriptions, [this] { std::exchange(_effectLife, CancelSource()).Cancel(); });
}

// The character outlives a model that is replaced while it reads.
void PlaybackEmote::OnDestroyed() {
  _cancelledEmoteEffectSubject->Publish();
  if (_bookShelfPosition) EnableControllers();
}

Ref<MotionController> PlaybackEmote::MotionController() {
  // Looked up on first use and then kept.
  if (!_motionController) _motionController = GetInChildren<Zorvan::MotionController>(true);
  return _motionController;
}

MotionController::MotionState PlaybackEmote::GetMotionControllerState() const {
  // Being const, this doesn't look the controller up, so it gives None until MotionController()
  // has found one.
  return _motionController ? _motionController->CurrentMotionState()
                           : Zorvan::MotionController::MotionState::None;
}

const MasterAvatarEmoteRecord* PlaybackEmote::GetEmoteRecord(std::int32_t id) {
  return MasterDataManager::Current().Emote->GetEmoteById(id);
}

bool PlaybackEmote::CanPlayEmote(std::int32_t id) {
  const MasterAvatarEmoteRecord* record = _animator ? GetEmoteRecord(id) : nullptr;
  // The record must name the motion state that the avatar is in right now, so the same emote can
  // be playable standing and refused in another state.
  return record && record->enable_state_id == 0 &&
         static_cast<std::int32_t>(MotionController()->CurrentMotionState()) == record->state;
}

Task<> PlaybackEmote::PlayEmoteAsync(std::int32_t id, CancelToken token, bool isPosNotReset,
                                     bool isMotionPlayInit, bool isEnableTriggerLoopEnd) {
  if (!CanPlayEmote(id)) co_return;
  // A copy, as it is used beyond the waits below.
  const MasterAvatarEmoteRecord record = *GetEmoteRecord(id);
  // Numbers the calls, so that one which ends late can't clear the state of its successor. If turn
  // 2 has begun when turn 1 returns, 1 differs from 2 and nothing is reset.
  const int turn = ++_emotesBegun;
  _playingMasterEmote = record;
  _isPlaying = true;
  // Runs on failure and cancellation too, whereas the reset of _playingMasterEmote at the end is
  // reached only by an emote that ran through.
  const AtEnd over([this, turn] {
    if (turn == _emotesBegun) _isPlaying = false;
  });
  CreateEmoteEffect(record.effect_id);
  co_await MotionController()->PlayEmoteAsync(record, _cancelledEmoteEffectSubject, token,
                                              isPosNotReset, isMotionPlayInit,
                                              isEnableTriggerLoopEnd);
  // The next step of a sequence begins before this one has returned.
  if (turn == _emotesBegun) _playingMasterEmote.reset();
}

// None when it fails or is no longer wanted: the motion does without.
template <class TKey>
Task<Ref<SceneObject>> PlaybackEmote::GenerateEffectAsync(TKey key, Vector3 position,
                                                          CancelToken wanted) {
  // The load isn't given the token, so it may finish after the effect has lost its purpose. That
  // is checked next, and the late arrival destroyed.
  const Ref<EffectController> effect = co_await OrNone(
      MainSystem::Instance()->EffectManager->GenerateEffectAsync(key, position), {});
  if (!effect) co_return nullptr;
  if (wanted.IsCanceled()) {
    Destroy(effect->Owner());
    co_return nullptr;
  }
  // A camera that leaves the people out shows nothing of what they do.
  SceneObjectExtensions::SetLayerRecursively(*effect->Owner(), ZorvanLayers::Player);
  wanted.OnCancel([effect] {
    // The effect may have finished by itself before the cancel comes.
    if (effect) Destroy(effect->Owner());
  });
  co_return effect->Owner();
}

void PlaybackEmote::CreateEmoteEffect(std::int32_t effectID) {
  // Comes before the checks, so an emote without an effect still removes that of the one before.
  _cancelledEmoteEffectSubject->Publish();
  if (effectID < 1 || !_animator->IsActive()) return;
  // Hips at a height of 0.9 put the effect at 2.0.
  const float height = _animator->Bone(HumanBone::Hips)->Position().Y + EffectAboveHips;
  GenerateEffectAsync(effectID, _animator->Owner()->Position().WithY(height), _effectLife.Token())
      .Forget();
}

Task<> PlaybackEmote::PlayTextEmoteAsync(std::string text, bool isPlayMotion, CancelToken token,
                                         bool isPosNotReset, bool isMotionPlayInit) {
  // Not awaited: the motion starts without the balloon, and with no motion the call returns at
  // once.
  CreateTextEmoteEffectAsync(text).Forget();
  if (!isPlayMotion) co_return;
  co_await MotionController()->PlayTextEmoteAsync(_cancelledEmoteEffectSubject, token,
                                                  isPosNotReset, isMotionPlayInit);
}

Task<> PlaybackEmote::CreateTextEmoteEffectAsync(std::string text) {
  _cancelledEmoteEffectSubject->Publish();
  // The token must be taken after the subject has fired, or it would already be cancelled.
  co_await ShowWordsAsync(std::move(text), _effectLife.Token());
}

Task<> PlaybackEmote::ShowChatLineAsync(std::string line) {
  // Bound to the component's life and not to _effectLife, so a new emote doesn't remove the line.
  const Ref<TextEmoteEffect> balloon = co_await ShowWordsAsync(std::move(line), LifeToken());
  if (balloon) balloon->Follow(*GetInParents<CharacterBase>()->Owner());
}

// In the place of what the speaker said before.
Task<Ref<TextEmoteEffect>> PlaybackEmote::ShowWordsAsync(std::string words, CancelToken atMost) {
  const CancelToken wanted = Restart(_words, {atMost});
  if (!_animator->IsActive()) co_return nullptr;
  const Ref<CharacterBase> character = GetInParents<CharacterBase>();
  // The place is read before the delay, so the balloon appears where the head was when the words
  // came.
  const Vector3 head = character->HeadObjectTransform->Position();
  const float baseY = character->NameplateOffset + head.Y, offsetY = GetTextEmoteOffset();

  // Newer words within the delay end this call quietly, before anything is loaded.
  if (!co_await WithoutCancel(Delay(BalloonDelay, wanted))) co_return nullptr;
  const Ref<SceneObject> effect =
      co_await GenerateEffectAsync(std::string(TextEmoteEffectKey), head, wanted);
  auto* balloon = effect ? effect->Get<TextEmoteEffect>() : nullptr;
  if (balloon) {
    balloon->SetPositionY(baseY, offsetY);
    balloon->SetupAndPlay(words);
  }
  co_return balloon;
}

// Clears the nameplate, which is taller where a performer looks at somebody else.
float PlaybackEmote::GetTextEmoteOffset() const {
  float offset = 0.35f;
  const auto* character = GetInParents<CharacterBase>();
  if (SignedIn::Character().IsLiver() && character && !character->IsLocal()) {
    // The karaoke scene lowers whichever value was chosen: 0.39 becomes 0.30 there, and the usual
    // 0.35 becomes 0.26.
    offset = UserSettings::Current().IsVisitorInfoDisplay.Value() ? 0.39f : 0.37f;
  }
  const bool isKaraoke =
      sceneTransition().LastLoadedSceneName().find("Karaoke") != std::string::npos;
  return isKaraoke ? offset - 0.09f : offset;
}

}  // namespace Zorvan
