/*
 * Runs one zombie from loading to vanishing. InitializeAsync loads tuning, sounds and model and
 * then sets IsInitialized, for which StartZombieAI waits before it builds the mind. The methods
 * for walking, looking and striking act on the shared animator and agent. UpdateMind alone
 * switches the behaviour tree, from `_isAwake`, `_holders` and `_isPurified`. Die ends the
 * thinking and starts the vanishing effect, whose streams start the walk home and at last set
 * IsDead.
 */
#include "app/events/halloween/zombie/ZombieController.h"

#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/zombie/FxVanishController.h"
#include "app/events/halloween/zombie/Halloween2023ZombieTalkBalloon.h"
#include "app/events/halloween/zombie/ZombieAnimationEventReceiver.h"
#include "app/events/halloween/zombie/ZombieMind.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023ZombieController.h"
#include "app/masterdata/controllers/MasterHalloween2023ZombiePurificationTextController.h"
#include "app/text/RowText.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Needed.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"

namespace Zorvan {

namespace {

constexpr float PlayerRunSpeed = 3.5f, NpcRunSpeed = 2;
constexpr float WalkAndDisappearMinRange = 15;
constexpr float MinGrowlTerm = 5, MaxGrowlTerm = 12;
constexpr float OnRoute = 1, InPursuit = 1.5f;
constexpr double PauseBeforeAI = 0.5;
constexpr float ShareOfEffectVolume = 0.4f;
constexpr const char* TalkBalloon = "Halloween2023ZombieTalkBalloon";
// The divisor is a double on purpose: 50 / 60 in whole numbers would be 0.
constexpr double SecondsBeforeTalk = 50 / 60.0, SecondsOfTalk = 40 / 60.0;
constexpr double TalkFadeSeconds = 0.5;

constexpr AnimatorName IdleTrigger = "idle", WalkTrigger = "walk", PrepareTrigger = "prepare",
                       AttackLeft = "attack_l", AttackRight = "attack_r", DieTrigger = "die",
                       Speed = "speed", WalkState = "walk", DieState = "die_l";

// Takes the first descendant whose name contains the part, so the order of the hierarchy decides
// between several. Null if there is none.
SceneObject* FindBone(SceneObject& model, std::string_view partOfName) {
  for (SceneObject* each : model.Descendants(true)) {
    if (each->Name().find(partOfName) != std::string::npos) return each;
  }
  return nullptr;
}

}  // namespace

// --- How it comes into being.

Task<> ZombieController::InitializeAsync(std::int32_t id, CancelToken token) {
  const MasterDataManager& masterData = MasterDataManager::Current();
  // An id without a row loads no model and no sounds, yet the rest of the setup still runs.
  if (const auto* row = masterData.Halloween2023Zombie->TryGetRecordById(id)) {
    SetTuning(*row);
    co_await LoadAudio(*row, token);
    co_await LoadModel(row->AssetId, token);
    std::vector<std::string> texts;
    for (const auto* text : masterData.Halloween2023ZombiePurificationText->Data()) {
      if (text->GroupId == row->Halloween2023ZombiePurificationTextGroupId)
        texts.push_back(RowText("Halloween2023ZombiePurificationText", text->Id, text->Text.Str()));
    }
    // Chosen once, so a zombie has its line long before it is purified. Without texts in its group
    // the line stays as it was.
    if (!texts.empty()) _zombieDieText = texts[Random::Range(0, static_cast<int>(texts.size()))];
  }
  SetupAudioVolume();
  ListenToVanishing();
  // Comes last, because StartZombieAI takes it as the sign that all of the above is done.
  IsInitialized.Set(true);
}

// Some values are whole numbers: the rest of the division is dropped.
void ZombieController::SetTuning(const MasterHalloween2023Zombie& row) {
  // Speeds are given in thousandths of the player's: 500 makes 500 * 3.5 / 1000 = 1.75.
  _normalWalkSpeed = row.ZombieMovingSpeedNormal * PlayerRunSpeed / 1000;
  _fastWalkSpeed = row.ZombieMovingSpeedChase * PlayerRunSpeed / 1000;
  WaitingTime = row.WaitTime / 1000;
  _viewDistance = row.SightDistance / 1000;
  _viewAngle = row.SightAngle / 100;
  // The float divisor keeps the fraction, so 1500 gives 1.5.
  _attackDistance = row.AttackDistance / 1000.f;
  _attackAngle = row.AttackAngle / 100;
  MaxChasingTime = row.ChaseTime / 1000;
  PrepareAttackTime = row.AttackTime / 1000.f;
}

Task<> ZombieController::LoadAudio(const MasterHalloween2023Zombie& row, CancelToken token) {
  // Pairs each member with its address, so one loop can load and store all four.
  const std::pair<std::shared_ptr<AudioClip>*, String> sounds[] = {
      {&_growlSound, row.VoiceAddress1},
      {&_attackSound, row.VoiceAddress2},
      {&_dieSound, row.VoiceAddress3},
      {&_hitSound, row.VoiceAddress4}};
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  for (const auto& [sound, address] : sounds) {
    *sound = co_await OrNone(assets.LoadAssetAsync<AudioClip>(address, token), token);
    // The address is given back right after loading; the clip lives on through the member's
    // shared_ptr. A sound that is null stays so, and PlaySound skips it.
    if (*sound) assets.ReleaseAsset(address);
  }
}

Task<> ZombieController::LoadModel(std::string key, CancelToken token) {
  const Ref<SceneObject> model =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(key, Owner(), token);
  // The exception leaves InitializeAsync before IsInitialized is set, so the mind is never built
  // for a zombie without a model.
  if (!model) throw Canceled();
  if (Animator* animator = model->Get<Animator>()) _animator.Set(animator);
  // The effects of a strike hang on the animation's event, not on StartAttack, so they come when
  // the arm lands.
  if (auto* receiver = model->Get<ZombieAnimationEventReceiver>())
    receiver->OnAttackReachedObservable().Subscribe(this, [this] { AttackEffects(); });
  // Bones may be missing: SetAttackParticle accepts a null arm, and the vanishing effect a null
  // chest.
  _zombieChest = FindBone(*model, "chest");
  _zombieArmL = FindBone(*model, "lower_arm_L");
  _zombieArmR = FindBone(*model, "lower_arm_R");
}

void ZombieController::SetupAudioVolume() {
  _audioSource->Source().SetGroup(SoundLevels::Current()[SoundKind::Surroundings]);
  _audioSource->Source().SetVolume(ShareOfEffectVolume);
}

void ZombieController::ListenToVanishing() {
  _vanishController->TexTransformedObservable().Subscribe(
      this, [this] { WalkAndDisappear(LifeToken()).Forget(); });
  _vanishController->FxFinishedObservable().Subscribe(this, [this] { IsDead.Set(true); });
}

// Growling and thinking run independently of each other, both until the zombie's life ends. The
// end of the round destroys the zombie, whatever it is doing.
void ZombieController::OnFirstFrame() {
  RepeatingZombieGrowlAsync(LifeToken()).Forget();
  StartZombieAI(LifeToken()).Forget();
  if (const Ref<RubbishGame> game = RubbishGame::Instance()) {
    game->CurrentState.Subscribe(this, [this](RubbishGame::GameState state) {
      if (state == RubbishGame::GameState::Finished) Destroy(Owner());
    });
  }
}

Task<> ZombieController::StartZombieAI(CancelToken token) {
  co_await IsInitialized.First([](bool isInitialized) { return isInitialized; }, token);
  co_await Delay(PauseBeforeAI, token);
  // The zombie may have been destroyed during the pause.
  if (IsDestroyed()) co_return;
  // The route is sought from where the zombie stands now, after loading and pause. It must be
  // known before the mind runs, as WalkToDestination reads it.
  _walk = ZombieWalk::SearchNearestRoute(Owner()->Position());
  BuildZombieMind(*this, *_behaviorTree);
  _isAwake = true;
  UpdateMind();
}

// A purified zombie has nothing more in mind, whoever lets go of it.
void ZombieController::UpdateMind() {
  // Holders are counted, so with two of them the mind stays off until both have let go.
  _behaviorTree->SetEnabled(_isAwake && _holders == 0 && !_isPurified);
}

Task<> ZombieController::RepeatingZombieGrowlAsync(CancelToken token) {
  while (true) {
    // Rounds down to whole milliseconds: 7.1239 seconds become 7.123.
    co_await Delay(std::floor(Random::Range(MinGrowlTerm, MaxGrowlTerm) * 1000) / 1000, token);
    // Outside the walk state this turn is skipped and a new wait begins.
    if (_animator && _animator->CurrentState(0).Name == WalkState) ZombieGrowl();
  }
}

// --- How it moves.

void ZombieController::ResetTriggers() {
  _animator->ResetTrigger(IdleTrigger);
  _animator->ResetTrigger(WalkTrigger);
}

void ZombieController::StandStill() {
  ResetTriggers();
  _navAgent->ResetPath();
}

void ZombieController::WaitIdle() {
  // Forgets the last strike, so a later one isn't taken for landed already.
  AttackHit = false;
  StandStill();
  _animator->SetTrigger(IdleTrigger);
  if (_snoring) _snoring->Play();
}

void ZombieController::WalkToDestination() {
  const std::optional<Vector3> destination = _walk.Destination();
  // Without a route to follow, the zombie stands idle instead.
  if (!destination) return WaitIdle();
  ResetTriggers();
  _animator->SetFloat(Speed, OnRoute);
  _animator->SetTrigger(WalkTrigger);
  if (_snoring) _snoring->Play();
  _navAgent->Speed = _normalWalkSpeed;
  _navAgent->SetDestination(*destination);
}

bool ZombieController::ArrivedToDestination() const {
  // Being near isn't enough: an agent with a path must also have come to rest.
  return _navAgent->RemainingDistance() <= _navAgent->StoppingDistance &&
         (!_navAgent->HasPath() || _navAgent->Velocity() == Vector3());
}

void ZombieController::NextDestination() {
  _walk.Next();
  WalkToDestination();
}

// It comes to the player's side, and to the one that is nearer to the player's face.
void ZombieController::WalkToPlayer() {
  ResetTriggers();
  _animator->SetFloat(Speed, InPursuit);
  _animator->SetTrigger(WalkTrigger);
  _navAgent->Speed = _fastWalkSpeed;

  const SceneObject& target = *Target();
  // The cross product gives a direction square to the line between both. With the player at the
  // origin facing +Z, the zombie at +X and an attack distance of 2, `side` is (0, 0, -1). The left
  // point is then (0, 0, 1), at distance 0 from `before`, and the right one lies at distance 2.
  const Vector3 place = target.Position(), before = place + target.Forward();
  const Vector3 toZombie = (Owner()->Position() - place).Normalized();
  const Vector3 side = Vector3::Cross(target.Up(), toZombie) * (_attackDistance * 0.5f);
  const Vector3 left = place - side, right = place + side;
  _distanceToPlayerLeft = Vector3::Distance(left, before);
  _distanceToPlayerRight = Vector3::Distance(right, before);
  // Closer than this the chosen side is kept, so the zombie doesn't swing from one side to the
  // other in its last steps.
  if (DistanceToTarget > _chooseAttackSideDistance) DecideTargetSide();
  _navAgent->SetDestination(IsTargettingRight ? right : left);
}

// --- What it sees.

float ZombieController::AngleTo(const SceneObject& target) const {
  // The angle is measured from straight ahead to either side, so a limit of 60 covers a field of
  // 120 degrees.
  return Vector3::Angle(Owner()->Forward(), target.Position() - Owner()->Position());
}

bool ZombieController::WithinSight() const {
  return PossibleTarget && AngleTo(*PossibleTarget) < _viewAngle &&
         (PossibleTarget->Position() - Owner()->Position()).SqrLength() < _viewDistance;
}

bool ZombieController::WithinAttackRange(const SceneObject* target) const {
  // DistanceToTarget isn't measured here, so it must be up to date and belong to the same target.
  return target && AngleTo(*target) < _attackAngle && DistanceToTarget < _attackDistance;
}

bool ZombieController::TargetIsAttacking() {
  const Ref<CharacterBase>& player = PlayerDataManager::Current().PlayerCharacter;
  // Looked up on first need and kept; if the reference is empty, the next call searches again.
  if (!_halloweenPlayer && player) _halloweenPlayer = player->GetInChildren<HalloweenPlayer>();
  return _halloweenPlayer && _halloweenPlayer->IsAttackZombie();
}

// --- How it strikes.

void ZombieController::PrepareAttack() {
  ResetTriggers();
  // Only the speed is taken away and the path remains. The walking methods set a speed of their
  // own again.
  _navAgent->Speed = 0;
  _animator->SetTrigger(PrepareTrigger);
}

void ZombieController::StartAttack() {
  // It may have been held in the middle of its last strike.
  AttackHit = false;
  const Ref<SceneObject> target = Target();
  if (!target) return;
  const Vector3 place = Owner()->Position(), right = Owner()->Right();
  // Compares points one unit to the zombie's right and left; the nearer one tells on which side
  // the target is.
  const bool isAtRight = Vector3::Distance(place + right, target->Position()) <
                         Vector3::Distance(place - right, target->Position());
  // Either reason is enough for the right arm. The left one strikes only if the target isn't
  // nearer to the right and the right side wasn't chosen in pursuit.
  const bool usesRight = isAtRight || IsTargettingRight;
  _animator->SetTrigger(usesRight ? AttackRight : AttackLeft);
  // Only places the particles; AttackEffects plays them when the strike lands.
  SetAttackParticle((usesRight ? _zombieArmR : _zombieArmL).Get(), *target);
}

void ZombieController::SetAttackParticle(const SceneObject* arm, const SceneObject& target) {
  if (!arm) return;
  SceneObject& particles = *_attackParticles->Owner();
  particles.SetPosition(arm->Position());
  // Aims at the arm's own height, so the particles fly level whatever the target's height.
  particles.LookAt(target.Position().WithY(arm->Position().Y));
}

void ZombieController::AttackEffects() {
  _attackParticles->Play();
  // Stays set until StartAttack or WaitIdle clears it.
  AttackHit = true;
  PlaySound(_attackSound, _attackSoundVolumeRatio);
  PlaySound(_hitSound, _hitSoundVolumeRatio);
}

// Whoever can't be hit right now, or has just been, sees nothing of it either.
void ZombieController::SuccessfulAttack(SceneObject& target) {
  const auto* character = target.Get<LiveCharacter>();
  const Ref<MiniGamePlayerController> player = character ? character->MiniGamePlayer : nullptr;
  if (!player || player->IsPlayingSkill(ESkillName::TakeDamage)) return;
  // The skill has to start before the screen shows damage, so a refused start shows none.
  if (!player->ActiveSkill(ESkillName::TakeDamage)) return;
  if (const Ref<RubbishGame> game = RubbishGame::Instance()) game->PlayDamageAnimation();
}

void ZombieController::Notice() {
  if (_snoring) _snoring->Stop();
  if (_surprise) _surprise->Play();
}

void ZombieController::ZombieGrowl() {
  PlaySound(_growlSound, _growlSoundVolumeRatio);
}

void ZombieController::PlaySound(const std::shared_ptr<AudioClip>& sound, float ratio) {
  if (sound) _audioSource->Source().PlayOneShot(sound, ratio);
}

// --- How it is purified.

void ZombieController::ReceiveAttack() {
  // Each call needs one ResetAfterPlayerInterrupt to match: the mind runs only at exactly 0, so a
  // count too high or too low keeps it off.
  ++_holders;
  UpdateMind();
  StandStill();
  _animator->SetTrigger(IdleTrigger);
}

void ZombieController::ResetAfterPlayerInterrupt() {
  --_holders;
  UpdateMind();
}

void ZombieController::Die(bool isByPlayer) {
  // Set before UpdateMind, which reads it. Nothing here clears it again.
  _isPurified = true;
  UpdateMind();
  if (_snoring) _snoring->Stop();
  StandStill();
  _animator->SetTrigger(DieTrigger);
  // The shadow follows the chest; without that bone Play leaves the constraint alone.
  _vanishController->Play(Owner(), _zombieChest.Get());
  ZombieTalkBaloonAnimation(LifeToken()).Forget();
  // Energy is used only for a purification by the player and while a game exists.
  if (const Ref<RubbishGame> game = RubbishGame::Instance(); game && isByPlayer)
    game->ScoreManager()->UseEnergyGauge();
  PlaySound(_dieSound, _dieSoundVolumeRatio);
}

Task<> ZombieController::ZombieTalkBaloonAnimation(CancelToken token) {
  const Ref<SceneObject> instance =
      co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(TalkBalloon, Owner(), token);
  if (!instance) co_return;
  const Ref balloon = &Needed(instance->Get<Halloween2023ZombieTalkBalloon>());
  balloon->SetText(_zombieDieText);
  // Hidden until the zombie is down. Counted from the start of that state, the balloon appears
  // after about 0.83 seconds, begins to fade at 1.5 and is gone at 2.
  balloon->SetActive(false);
  const auto isDown = [this] { return _animator && _animator->CurrentState(0).Name == DieState; };
  co_await WaitUntil(isDown, token);
  co_await Delay(SecondsBeforeTalk, token);
  balloon->SetActive(true);
  co_await Delay(SecondsOfTalk, token);
  // The tween belongs to the balloon, which is also what it changes.
  Animate(balloon.Get(), 1.f, 0.f, TalkFadeSeconds,
          [balloon](float alpha) { balloon->SetAlpha(alpha); });
}

// Awake and in a good mood it goes home. If that is near, it stands there and waves.
Task<> ZombieController::WalkAndDisappear(CancelToken token) {
  const auto wayOut = _walk.WayOut(Owner()->Position(), WalkAndDisappearMinRange);
  if (!wayOut) co_return;
  // The mind is off by now, so nothing in it gives the agent another destination.
  _navAgent->SetDestination(*wayOut);
  ResetTriggers();
  _animator->SetTrigger(WalkTrigger);
  _navAgent->Speed = NpcRunSpeed;
  // The agent is checked on each test, as it may be gone while the coroutine waits.
  co_await WaitUntil([this] { return _navAgent && ArrivedToDestination(); }, token);
  _animator->SetTrigger(IdleTrigger);
}

}  // namespace Zorvan
