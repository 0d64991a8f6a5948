/*
 * Gives an avatar its three skills, cleaning, attacking and being hit, and decides when its player
 * may start each of them. Init builds the skills, and each new body then has its animation events
 * wired to them. A skill starts in ActiveSkill, which checks and frees a local player before it
 * hands over to the base class; events of the motion later call back into the skill. Another
 * player's avatar skips the checks, since they were made where that player is local. In selfie
 * mode the animator's states lead back to the idle state and break skills off.
 */
#include "app/events/halloween/player/HalloweenPlayer.h"

#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/motion/MotionController.h"
#include "app/avatar/motion/ZorvanMotion.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/game/ScoreManager.h"
#include "app/events/halloween/player/HalloweenPlayerAnimEvent.h"
#include "app/events/halloween/player/NetworkHalloweenPlayerModel.h"
#include "app/events/halloween/player/NetworkHalloweenPlayerView.h"
#include "app/events/halloween/player/SkillAttackZombie.h"
#include "app/events/halloween/player/SkillCleanRubbish.h"
#include "app/events/halloween/player/SkillTakeDamage.h"
#include "app/events/halloween/player/TwoHandsWeight.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/media/photos/CameraView.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/StandUp.h"
#include "engine/animation/Animator.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void HalloweenPlayer::Init(Ref<LiveCharacter> liveCharacter) {
  _idleState = CLEAN;
  _skillCleanRubbish = std::make_shared<Zorvan::SkillCleanRubbish>(*this);
  _skillAttackZombie = std::make_shared<Zorvan::SkillAttackZombie>(*this);
  _skillTakeDamage = std::make_shared<Zorvan::SkillTakeDamage>(*this);
  AddSkill(ESkillName::CleanRubbish, _skillCleanRubbish);
  AddSkill(ESkillName::AttackZombie, _skillAttackZombie);
  AddSkill(ESkillName::TakeDamage, _skillTakeDamage);
  HideAttachCategories = {EnumAttachCategory::Back, EnumAttachCategory::Hand_L,
                          EnumAttachCategory::Hand_R};
  ItemAttachCategory = EnumAttachCategory::Back;
  // The base Init sets up a body at once if the avatar has one, and that reads the idle state, the
  // attach categories and the skills. Were they set after this call, the animation handlers would
  // hold empty skill pointers.
  MiniGamePlayerController::Init(liveCharacter);
  // A member is spawned before the game hears of them.
  if (auto* model = Get<NetworkHalloweenPlayerModel>()) model->FollowPlayer();
  if (auto* view = Get<NetworkHalloweenPlayerView>()) view->FollowModel();
}

std::string HalloweenPlayer::GetAssetAddress(std::int32_t itemId) {
  const auto* row =
      MasterDataManager::Current().Halloween2023GameStartItem->TryGetRecordByItemId(itemId);
  // An item without a record still gets an address, so the caller has something to load.
  return row ? row->AssetId.Str() : DefaultEquipItem;
}

// --- The body.

void HalloweenPlayer::SetUpAvatar(CharacterAvatar& avatar) {
  // Comes before the base class sets up the body, because that changes to the idle state and so
  // resets the hand weights. ListenToMotions copies the reference as well.
  _twoHandsWeight = avatar.Owner()->GetOrAdd<TwoHandsWeight>();
  MiniGamePlayerController::SetUpAvatar(avatar);
  ListenToMotions(avatar);
  if (!IsLocal()) return;
  SetLocalGadget();
  SubscribeCharacterAnimatorState(avatar);
}

// The handlers hold their own copies of the skill pointers, so the skills live at least as long as
// the handlers do. Assigning them replaces what an earlier call had set on the same animator.
void HalloweenPlayer::ListenToMotions(CharacterAvatar& avatar) {
  auto* events = avatar.Animator->Owner()->GetOrAdd<HalloweenPlayerAnimEvent>();
  const auto clean = _skillCleanRubbish;
  const auto attack = _skillAttackZombie;
  const Ref<TwoHandsWeight> hands = _twoHandsWeight;
  events->OnCheckCleanRubbish = [clean] { clean->OnCheckCleanRubbish(); };
  events->OnPlayCleanRubbishSound = [clean] { clean->OnPlayCleanRubbishSound(); };
  events->OnPlayCleanRubbishFx = [clean](bool active) { clean->OnPlayCleanRubbishFx(active); };
  events->OnCheckAttackZombie = [attack] { attack->OnCheckAttackZombie(); };
  events->OnPlayAttackZombieSound = [attack] { attack->OnPlayAttackZombieSound(); };
  events->OnPlayAttackZombieFx = [attack](bool active) { attack->OnPlayAttackZombieFx(active); };
  events->OnSetLeftHandWeight = [hands](float weight) { hands->OnSetLeftHandWeight(weight); };
  events->OnSetRightHandWeight = [hands](float weight) { hands->OnSetRightHandWeight(weight); };
}

// The saved item may be gone, so only what the player really carries counts.
void HalloweenPlayer::SetLocalGadget() {
  const Ref<RubbishGame> game = RubbishGame::Instance();
  if (!game || !game->ScoreManager()) return;
  const auto* row = MasterDataManager::Current().Halloween2023GameStartItem->TryGetRecordByItemId(
      CurrentEquipItemId.Value());
  // An id without a record clears the gadget in the score instead of leaving the last one set.
  row ? game->ScoreManager()->SetGadget(*row) : game->ScoreManager()->ClearGadget();
}

// The base class fades the animator to the idle state but knows nothing of the hand weights, which
// the motions' events may have raised.
void HalloweenPlayer::ChangeToIdleState() {
  MiniGamePlayerController::ChangeToIdleState();
  ResetTwoHandsWeight();
}

void HalloweenPlayer::ResetTwoHandsWeight() {
  if (!_twoHandsWeight) return;
  _twoHandsWeight->OnSetLeftHandWeight(0);
  _twoHandsWeight->OnSetRightHandWeight(0);
}

// --- A selfie shows the player with the cleaner, and ends what they were doing.

void HalloweenPlayer::SubscribeCharacterAnimatorState(CharacterAvatar& avatar) {
  avatar.Animator->StateEntered().Subscribe(this, [this](const AnimatorStateInfo& state) {
    // States of other layers, and those entered outside selfie mode, are passed over.
    if (state.Layer != static_cast<int>(SkillBase::Playlayer::Stand) || !IsSelphieMode()) return;
    if (state.Name == ZorvanMotion::DefaultState) ChangeToIdleState();
    if (state.Name == ZorvanMotion::CleanState) CancelSkillsAsync().Forget();
  });
}

bool HalloweenPlayer::IsSelphieMode() {
  const auto* camera = viewManager().GetMainView<CameraView>();
  return camera && camera->IsSelfieMode();
}

Task<> HalloweenPlayer::CancelSkillsAsync() {
  // The wait moves the work out of the animator's own callback. If this player goes away
  // meanwhile, LifeToken ends the wait and nothing below runs.
  co_await NextFrame(LifeToken());
  for (const auto& [name, skill] : _skills) skill->CancelSkillInterrupt();
  // Fetched after the wait, since the body may have changed during it.
  const Ref<MotionController> motions = _liveCharacter->MotionController();
  if (!motions) co_return;
  // A skill may hold the character while it plays, as the attack does, so one that was broken off
  // needs control and position given back.
  motions->SetEnableCharacterControllers(true);
  motions->ResetPosRotation();
}

// --- Skills.

bool HalloweenPlayer::ActiveSkill(ESkillName skillName) {
  // For another player's avatar the decision has been made already. A second check here could
  // refuse what that player is doing, because zombies may stand a little differently on this side.
  if (IsLocal()) {
    // A zombie may strike while the player has no body yet.
    if (!_liveCharacter->HasAvatar() || !CanActivateSkill(skillName)) return false;
    // A refused skill has returned by now, so it costs the player neither their seat nor their
    // emote.
    GetUp();
    BreakOffEmote();
  }
  return MiniGamePlayerController::ActiveSkill(skillName);
}

// An emote waits for the idle state that comes after it, and would hold its prop for good. The
// others hear of its end before they hear of the skill.
void HalloweenPlayer::BreakOffEmote() {
  // The avatar is used without a check here, because ActiveSkill has made sure of a body first.
  const AnimatorName state = _liveCharacter->CharacterAvatar->Animator->CurrentState().Name;
  for (const AnimatorName emote :
       {ZorvanMotion::EmoteOneShotState, ZorvanMotion::EmoteLoopInState,
        ZorvanMotion::EmoteLoopStayState, ZorvanMotion::EmoteLoopEndState})
    if (state == emote) return _liveCharacter->BreakOffEmote();
}

// A bench waits for that state too.
void HalloweenPlayer::GetUp() {
  if (_liveCharacter->IsObjectInteracting()) StandUp();
}

bool HalloweenPlayer::CanActivateSkill(ESkillName skillName) {
  switch (skillName) {
    case ESkillName::CleanRubbish:
      return CanCleanRubbish();
    case ESkillName::AttackZombie:
      return CanAttackZombie();
    case ESkillName::TakeDamage:
      return CanTakeDamage();
  }
  // A name outside the three is refused.
  return false;
}

// Init makes the three skills together, so finding one of them set covers the others too.
bool HalloweenPlayer::CanCleanRubbish() {
  return _skillCleanRubbish && !_skillAttackZombie->IsPlaying() && !_skillTakeDamage->IsPlaying() &&
         _skillCleanRubbish->HasTarget();
}

// Purified zombies don't count as near, so a player with nobody else in reach is refused.
bool HalloweenPlayer::CanAttackZombie() {
  return _skillAttackZombie && !_skillCleanRubbish->IsPlaying() && !_skillTakeDamage->IsPlaying() &&
         _skillAttackZombie->GetNearestZombie();
}

// The other skills aren't asked: a hit may land in the middle of cleaning or of an attack, and
// Invincible alone holds it off.
bool HalloweenPlayer::CanTakeDamage() {
  return _skillTakeDamage && !Invincible;
}

bool HalloweenPlayer::IsAttackZombie() {
  return _skillAttackZombie && _skillAttackZombie->IsPlaying();
}

// Before Init there is no skill to keep the target, and the call is dropped.
void HalloweenPlayer::TriggerItem(Ref<HalloweenItem> item, std::shared_ptr<ItemData> data) {
  if (_skillCleanRubbish) _skillCleanRubbish->SetTarget(item, std::move(data));
}

}  // namespace Zorvan
