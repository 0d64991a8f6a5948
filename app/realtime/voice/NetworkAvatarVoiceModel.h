#pragma once

#include <memory>

#include "app/core/util/VoiceState.h"
#include "app/realtime/avatars/NetworkModelBase.h"

namespace Zorvan {

class ILoudnessMeter;
class LipSyncController;
class RemoteVoiceEntry;
template <class TSample>
class OutgoingVoice;

// Whether a member's microphone is open and whether they speak, for the mouth and the nameplate.
class NetworkAvatarVoiceModel : public NetworkModelBase {
 public:
  static constexpr float VOICE_THRESHOLD = 0.8f;
  static constexpr float VOICE_SENSITIVITY = 10;

  // With every network tick.
  Stream<VoiceState>& VoiceStateObservable() { return _voiceState; }
  static VoiceState GetVoiceState(float loudness);

 protected:
  void OnCreate() override;
  void Spawned() override;
  void OnNetworkTick() override;
  void Despawned(SessionRunner& runner) override;

 private:
  void SetUpLipSync();
  void BeginLocal();
  template <class TSample>
  void Measure(OutgoingVoice<TSample>& voice);
  void BeginRemote();
  void Link(const std::shared_ptr<RemoteVoiceEntry>& voice);
  void Unlink();
  bool IsCutOff() const;

  REPLICATED(bool, _isEnabled);

  Ref<LipSyncController> _lipSyncController;
  Subject<VoiceState> _voiceState;
  // None while there is no voice.
  std::shared_ptr<const ILoudnessMeter> _loudnessMeter;
  std::shared_ptr<RemoteVoiceEntry> _remoteVoice;
  double _lastFrameAt = 0;
  std::vector<float> _frame;
  SubscriptionBag _decodedFrames;
  SubscriptionBag _whileSpawned;
};

}  // namespace Zorvan
