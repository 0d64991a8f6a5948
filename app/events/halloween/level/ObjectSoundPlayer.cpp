/*
 * Plays an object's sounds through the audio source of an emitter on the same object, which is
 * added when first needed. A clip is loaded by its key before it sounds, so a sound can start
 * later than its call.
 */
#include "app/events/halloween/level/ObjectSoundPlayer.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundLevels.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"

namespace Zorvan {

AudioSource& ObjectSoundPlayer::Source() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void ObjectSoundPlayer::OnCreate() {
  Source().SetMaxDistance(DefaultMaxDistance);
}

void ObjectSoundPlayer::Init(SoundKind kind, float maxDistance) {
  Source().SetGroup(SoundLevels::Current()[kind]);
  Source().SetMaxDistance(maxDistance);
}

Task<> ObjectSoundPlayer::PlayAsync(std::string key) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const auto clip = co_await assets.LoadAssetAsync<AudioClip>(key, LifeToken());
  assets.ReleaseAsset(key);
  // The object may be switched off while the clip loads; the sound is then dropped.
  if (clip && IsActive()) Source().PlayOneShot(clip);
}

void ObjectSoundPlayer::Stop() {
  Source().Stop();
}

}  // namespace Zorvan
