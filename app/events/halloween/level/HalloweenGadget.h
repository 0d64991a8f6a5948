/*
 * Declares the component for the cleaner's animations, sounds and effects. Each has its own call,
 * so a caller combines them; PlayDefault ends them together.
 */
#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/assets/Element.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

class FxVaccumController;
class ObjectSoundPlayer;
class Thing;

// The cleaner on a player's back.
class HalloweenGadget : public Component {
 public:
  void PlayInhaleDust();
  void PlayInhaleDustSound() { PlaySound(SeInhaleDust); }
  // True starts suction on the current piece. False ends it, and the piece is taken only when the
  // effect reports its finish.
  void PlayInhaleDustFx(bool active);
  void PlayFightOff();
  void PlayFightOffSound() { PlaySound(SeFightoff); }
  void PlayFightOffFx(bool active);
  void PlaySound(const std::string& key);
  void StopSound();
  // Back to rest at once; what it was about to take stays.
  void PlayDefault();
  // Makes a new object on each call; PlayInhaleDustFx calls it only while no controller is held.
  SceneObject* InitFxVacuumController();

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  static constexpr const char* SeInhaleDust = "Ingame/Sound/vacuum_cleaner_inhaledust.mp3";
  static constexpr const char* SeFightoff = "Ingame/Sound/vacuum_cleaner_fightoff.mp3";
  static constexpr AnimatorName IdleState = "Idle", InhaleDustState = "InhaleDust",
                                FightOffState = "FightOff";

  void SuckUpCurrentItem();

  OPTIONAL_ELEMENT(ParticleSystem, _fxPlayerAttack);
  TUNED(std::shared_ptr<Thing>, _fxVacuumTemplate, nullptr);
  OPTIONAL_ELEMENT(ObjectSoundPlayer, _soundPlayer);

  Ref<Animator> _animator;
  // Empty until the first PlayInhaleDustFx; OnDestroyed destroys its object.
  Ref<FxVaccumController> _fxVacuumController;
};

}  // namespace Zorvan
