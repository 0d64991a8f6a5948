#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "app/events/halloween/zombie/ZombieWalk.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Element.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/behaviour/BehaviourTree.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

class AudioClip;
class FxVanishController;
class HalloweenPlayer;
struct MasterHalloween2023Zombie;

// A zombie of this player's street: it sees, chases and hits only the player's own character. What
// it does when is up to its mind (ZombieMind.h).
class ZombieController : public Component {
 public:
  ObservableValue<bool> IsInitialized{false};
  // Purified, and faded away.
  ObservableValue<bool> IsDead{false};

  Task<> InitializeAsync(std::int32_t id, CancelToken token);

  // Somebody begins to purify it. It is held until each of them has let go.
  void ReceiveAttack();
  void ResetAfterPlayerInterrupt();
  bool IsPurified() const { return _isPurified; }
  // It is purified. Only the player's own hit costs the player's power.
  void Die(bool isByPlayer);

  // --- For its mind.
  // Seconds.
  float WaitingTime = 0, MaxChasingTime = 0, PrepareAttackTime = 0;
  // Squared, like all its distances. From here on it gives up.
  float MaxFollowDistance = 81;
  // The player's character, and the same while it is being pursued.
  Ref<SceneObject> PossibleTarget;
  Ref<SceneObject>& Target() { return _behaviorTree->Variable("Target"); }
  float DistanceToTarget = 0;
  bool IsTargettingRight = false;
  // From the moment in which a strike lands until the zombie stands still.
  bool AttackHit = false;

  void WaitIdle();
  void WalkToDestination();
  bool ArrivedToDestination() const;
  void NextDestination();
  bool WithinSight() const;
  void WalkToPlayer();
  void DecideTargetSide() { IsTargettingRight = _distanceToPlayerRight <= _distanceToPlayerLeft; }
  bool WithinAttackRange(const SceneObject* target) const;
  void PrepareAttack();
  void StartAttack();
  void SuccessfulAttack(SceneObject& target);
  // The player is purifying somebody.
  bool TargetIsAttacking();
  void ZombieGrowl();
  // It opens its eyes, as anybody can see; it closes them again when it stands or goes its way.
  void Notice();

 protected:
  void OnFirstFrame() override;

 private:
  void SetTuning(const MasterHalloween2023Zombie& row);
  Task<> LoadAudio(const MasterHalloween2023Zombie& row, CancelToken token);
  Task<> LoadModel(std::string key, CancelToken token);
  void SetupAudioVolume();
  void ListenToVanishing();

  Task<> StartZombieAI(CancelToken token);
  Task<> RepeatingZombieGrowlAsync(CancelToken token);
  void UpdateMind();

  void ResetTriggers();
  void StandStill();
  float AngleTo(const SceneObject& target) const;
  void SetAttackParticle(const SceneObject* arm, const SceneObject& target);
  void AttackEffects();
  void PlaySound(const std::shared_ptr<AudioClip>& sound, float ratio);

  Task<> ZombieTalkBaloonAnimation(CancelToken token);
  Task<> WalkAndDisappear(CancelToken token);

  ELEMENT(BehaviourTree, _behaviorTree);
  ELEMENT(AudioEmitter, _audioSource);
  // The model's own, once that is there.
  ELEMENT(Animator, _animator);
  ELEMENT(NavMeshAgent, _navAgent);
  ELEMENT(ParticleSystem, _attackParticles);
  ELEMENT(FxVanishController, _vanishController);
  OPTIONAL_ELEMENT(ParticleSystem, _snoring);
  OPTIONAL_ELEMENT(ParticleSystem, _surprise);
  // Farther away it thinks again about the side from which it comes.
  TUNED(float, _chooseAttackSideDistance, 4);
  TUNED(float, _growlSoundVolumeRatio, 1);
  TUNED(float, _attackSoundVolumeRatio, 1);
  TUNED(float, _dieSoundVolumeRatio, 1);
  TUNED(float, _hitSoundVolumeRatio, 1);

  float _normalWalkSpeed = 0, _fastWalkSpeed = 0;
  float _viewDistance = 0, _viewAngle = 0, _attackDistance = 0, _attackAngle = 0;
  std::shared_ptr<AudioClip> _growlSound, _attackSound, _dieSound, _hitSound;
  std::string _zombieDieText;
  Ref<SceneObject> _zombieChest, _zombieArmL, _zombieArmR;

  ZombieWalk _walk;
  float _distanceToPlayerLeft = 0, _distanceToPlayerRight = 0;
  Ref<HalloweenPlayer> _halloweenPlayer;
  bool _isAwake = false, _isPurified = false;
  int _holders = 0;
};

}  // namespace Zorvan
