/*
 * Plays a looped clip at its object for as long as there is a listener, and can hold it level with
 * the background music. PlayAsync only fetches the clip and sets it; starting and pausing are left
 * to OnEachFrame, which compares the two states each frame. Without a clip only the volume group
 * is set.
 */
#include "app/audio/world/FieldSoundPlayer.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/audio/AudioListener.h"

namespace Zorvan {

namespace {
constexpr double Unnoticed = 0.01;
}

AudioSource& FieldSoundPlayer::AudioSource() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void FieldSoundPlayer::OnFirstFrame() {
  SetData();
  if (!_clip.Value().empty()) PlayAsync().Forget();
}

// While nobody has ears, as behind the loading screen, it would be heard in full from anywhere.
void FieldSoundPlayer::OnEachFrame() {
  if (_clip.Value().empty()) return;
  const bool isHeard = AudioListener::Current() != nullptr;
  if (isHeard != AudioSource().IsPlaying()) isHeard ? AudioSource().Play() : AudioSource().Pause();
  if (isHeard && _followsMusic) KeepInStep();
}

void FieldSoundPlayer::KeepInStep() {
  const Zorvan::AudioSource& music = *SoundManager::Current().Bgm().Source();
  // Equal length in frames is the sign that the two tunes belong together; with any other music
  // the sound runs on by itself.
  const auto theirs = music.Clip(), ours = AudioSource().Clip();
  // Somebody may wear other music.
  if (!music.IsPlaying() || !theirs || !ours || theirs->Frames() != ours->Frames()) return;
  // The sound goes on while one asks.
  const double from = music.Time(), now = AudioSource().Time(), to = music.Time();
  // Read between from and to, a sound in step must lie between them, give or take the tolerance.
  // With from 10.000 and to 10.002, 9.995 is left alone, while 9.980 is set to 10.002. Without the
  // tolerance tiny differences would make it jump again and again.
  if (now < from - Unnoticed || now > to + Unnoticed) AudioSource().SetTime(to);
}

void FieldSoundPlayer::SetData() {
  AudioSource().SetGroup(SoundLevels::Current()[SoundKind::Surroundings]);
}

Task<> FieldSoundPlayer::PlayAsync() {
  const auto clip =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AudioClip>(_clip, LifeToken());
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(_clip);
  AudioSource().SetClip(clip);
  AudioSource().SetLoop(true);
}

}  // namespace Zorvan
