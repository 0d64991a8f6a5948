/*
 * Keeps loaded clips in a map by asset key. PreloadAsync fills it for a whole collection, so that
 * Find can answer later without waiting; LoadAsync asks the map first and loads only what is not
 * there.
 */
#include "app/events/riddle/host/AIFlashAnswerVoices.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/events/riddle/host/AIFlashAnswerCollection.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> AIFlashAnswerVoices::PreloadAsync(const AIFlashAnswerCollection& collection,
                                         CancelToken token) {
  // The sounds load one after another, and a missing one does not stop the rest.
  for (const AIFlashAnswerData& line : collection.DataArray) {
    co_await LoadAsync(line.VoiceAsset, token);
  }
}

Task<AIFlashAnswerVoices::Voice> AIFlashAnswerVoices::LoadAsync(std::string voiceAsset,
                                                                CancelToken token) {
  if (const Voice known = Find(voiceAsset)) co_return known;
  const auto voice = co_await OrNone(assets().LoadAssetAsync<AudioClip>(voiceAsset, token), token);
  // A failure is not remembered, so the next call for this key tries again.
  if (!voice) co_return nullptr;
  // The clip lives for as long as it is kept here.
  assets().ReleaseAsset(voiceAsset);
  _voices[voiceAsset] = voice;
  co_return voice;
}

AIFlashAnswerVoices::Voice AIFlashAnswerVoices::Find(const std::string& voiceAsset) const {
  const auto found = _voices.find(voiceAsset);
  return found == _voices.end() ? nullptr : found->second;
}

}  // namespace Zorvan
