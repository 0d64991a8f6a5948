/*
 * Plays one clip at a time through a single audio source and lets the caller wait for its end.
 */
#include "app/npc/talk/AISpeaker.h"

#include "app/audio/SoundLevels.h"
#include "engine/audio/AudioMixer.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void AISpeaker::OnCreate() {
  _audioSource = Platform::Current().Audio().CreateSource();
  _audioSource->SetGroup(SoundLevels::Current()[SoundKind::Lines]);
}

Task<> AISpeaker::PlayAsync(std::shared_ptr<AudioClip> clip, CancelToken token) {
  // A voice cancelled before it starts must not replace the clip of the one after it.
  token.ThrowIfCanceled();
  _audioSource->SetClip(std::move(clip));
  _audioSource->Play();
  co_await WaitUntil([this] { return !IsPlaying(); }, token);
  Stop();
}

void AISpeaker::Stop() {
  // There is no source before OnCreate.
  if (_audioSource) _audioSource->SetClip(nullptr);
}

bool AISpeaker::IsPlaying() const {
  return _audioSource && _audioSource->IsPlaying();
}

}  // namespace Zorvan
