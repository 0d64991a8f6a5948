#pragma once

#include "app/audio/lipsync/MouthShapes.h"
#include "app/audio/lipsync/VoiceRing.h"
#include "app/core/util/VoiceState.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// Moves an avatar's mouth while its user speaks: a performer's by the vowels of the voice,
// everybody else's at random.
class LipSyncController : public Component {
 public:
  // Again for each new body, which has a mouth of its own.
  void Initialize(bool isLiver, Stream<VoiceState>& voiceStateObservable,
                  const MouthShapes::Renderers& targetRenderers);
  void UpdateControllerState(VoiceState voiceState);
  // This avatar says a saved phrase: its mouth moves without a voice.
  Task<> FollowTextEmoteAsync();

  void ProcessAudioSamples(std::span<float> data, int channels) { Input()->Write(data, channels); }
  // For writers on other threads; set its Rate to that of the voice.
  const std::shared_ptr<VoiceRing>& Input() const { return _input; }

 private:
  void ListenToVowels(const MouthShapes::Renderers& targetRenderers);
  void SetEnable(bool isEnable);
  bool SaysPhrase() const;

  const std::shared_ptr<VoiceRing> _input = std::make_shared<VoiceRing>();
  // Whatever moves the mouth.
  std::vector<Ref<Component>> _runners;
  VoiceState _voiceState{};
  double _phraseEndsAt = 0;
  bool _isInitialized = false;
  bool _isLipSyncEnable = false;
};

}  // namespace Zorvan
