/*
 * Turns settings, the microphone-dependent rate and running silences into one volume for each kind
 * of sound. Follow must come first, since the volumes are worked out from the sound manager it
 * stores. From then on each change of a setting or silence runs Update, which sets all groups anew
 * instead of adjusting them step by step.
 */
#include "app/audio/SoundLevels.h"

#include "app/audio/SoundManager.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/AppStatic.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

SoundLevels& SoundLevels::Current() {
  static const AppStatic<SoundLevels> levels;
  return *levels;
}

void SoundLevels::Follow(SoundManager& sound) {
  _sound = &sound;
  const auto update = [this] { Update(); };
  for (SoundSettings* channel : std::initializer_list<SoundSettings*>{
           &sound.BgmSettings, &sound.SeSettings, &sound.AmbientSettings, &sound.VoiceSettings,
           &sound.MediaSettings, &sound.VolumeAdjustmentSetting.MasterAdjustmentSettings}) {
    channel->IsOn.Subscribe(&sound, update);
    channel->Volume.Subscribe(&sound, update);
  }
  sound.VolumeAdjustmentRate.Subscribe(&sound, update);
}

void SoundLevels::Update() {
  // A silence wins over every setting, but leaves the settings untouched, so the right volume is
  // back when its count returns to 0.
  for (std::size_t i = 0; i < _groups.size(); ++i)
    _groups[i].SetVolume(_silences[i] > 0 ? 0 : VolumeOf(static_cast<SoundKind>(i)));
  Platform::Current().Audio().Others().SetVolume(
      _sound->VolumeAdjustmentSetting.MasterAdjustmentSettings.Level());
}

float SoundLevels::VolumeOf(SoundKind kind) const {
  const SoundManager& sound = *_sound;
  const float master = sound.VolumeAdjustmentSetting.MasterAdjustmentSettings.Level();
  // The master volume, and what the user wants of it while the microphone is on or off.
  const float rate = sound.VolumeAdjustmentRate.Value();
  switch (kind) {
    using enum SoundKind;
    case Music:
      return sound.BgmSettings.Level() * rate;
    case Ambience:
      return sound.AmbientSettings.Level() * rate;
    case Effects:
    case Gestures:
      // With a setting of 0.5 and a rate of 0.4 this gives 0.2.
      return sound.SeSettings.Level() * rate;
    case Surroundings:
      // The same setting as for Effects, but times the master level, so the microphone's rate has
      // no influence here.
      return sound.SeSettings.Level() * master;
    case Media:
      return sound.MediaSettings.Level() * rate;
    case Shows:
      return sound.MediaSettings.Level() * master;
    case Lines:
      return sound.VoiceSettings.Level() * rate;
    case Voices:
      // Only the switch counts here; the level of the voice setting belongs to Lines.
      return sound.VoiceSettings.IsOn.Value() ? master : 0;
    case Recordings:
      break;
  }
  return master;
}

void SoundLevels::Silence(const std::vector<SoundKind>& kinds, int change) {
  // Counts, not flags, let silences overlap: two holders make 2, and when one ends the 1 that is
  // left still keeps the kind silent.
  for (const SoundKind kind : kinds) _silences[Index(kind)] += change;
  // An app that closes has nobody left who listens.
  if (!_sound) return;
  Update();
  // Published after Update, so that listeners find the new volumes already set.
  _silenceChanged.Publish();
}

}  // namespace Zorvan
