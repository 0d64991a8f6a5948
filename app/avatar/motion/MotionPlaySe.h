#pragma once

#include "app/audio/players/SePlayer.h"
#include "app/audio/settings/SoundSettings.h"
#include "engine/animation/AnimationClip.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Beside an animator: makes the sounds that the events of its clips ask for, from where it stands.
class MotionPlaySe : public Component, public IAnimationEventReceiver {
 public:
  void OnAnimationEvent(const AnimationEvent& event) override;
  void PlayCracker01Se();

 protected:
  void OnDestroyed() override { _sePlayer.Dispose(); }

 private:
  void Play(const std::string& key);

  SeSoundSettings _seSettings;
  SePlayer _sePlayer;
};

}  // namespace Zorvan
