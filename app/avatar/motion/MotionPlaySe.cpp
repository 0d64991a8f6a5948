#include "app/avatar/motion/MotionPlaySe.h"

#include "engine/audio/AudioMixer.h"
#include "engine/core/SceneObject.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

constexpr float HeardMetres = 25;
// Followed by the key of a sound effect.
constexpr std::string_view SoundEvent = "PlaySe:";

}  // namespace

void MotionPlaySe::OnAnimationEvent(const AnimationEvent& event) {
  if (event.Name == "PlayCracker01Se") PlayCracker01Se();
  if (event.Name.starts_with(SoundEvent)) Play(event.Name.substr(SoundEvent.size()));
}

void MotionPlaySe::PlayCracker01Se() {
  Play("se/0027_SE_Cracker.wav");
}

void MotionPlaySe::Play(const std::string& key) {
  // The user may have changed the volume since the last time.
  _seSettings.Load();
  // Most of a crowd never make a sound, and need no source.
  if (!_sePlayer.Source()) {
    _sePlayer.Init(Platform::Current().Audio().CreateSource(), SoundKind::Gestures, _seSettings,
                   LifeToken());
    _sePlayer.Source()->SetSpatialBlend(1);
    _sePlayer.Source()->SetMaxDistance(HeardMetres);
  }
  _sePlayer.Source()->SetPlace(Owner()->Position());
  _sePlayer.Play(key);
}

}  // namespace Zorvan
