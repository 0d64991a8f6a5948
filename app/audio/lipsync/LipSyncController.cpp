/*
 * Decides which components move the mouth and when they run. Initialize fills _runners, either
 * with a PhonemeLipSync and one LipSyncBlendShape for each mouth or with a FabricatedLipSync, and
 * SetEnable switches them together. UpdateControllerState lets them run when the setting is on and
 * either the voice state is Speaking or a phrase has not ended.
 */
#include "app/audio/lipsync/LipSyncController.h"

#include "app/audio/lipsync/FabricatedLipSync.h"
#include "app/audio/lipsync/LipSyncBlendShape.h"
#include "app/audio/lipsync/PhonemeLipSync.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void LipSyncController::Initialize(bool isLiver, Stream<VoiceState>& voiceStateObservable,
                                   const MouthShapes::Renderers& targetRenderers) {
  // The former runners must be switched off before the list forgets them, as SetEnable reaches
  // only what is listed.
  SetEnable(false);
  _runners.clear();
  if (isLiver) {
    ListenToVowels(targetRenderers);
  } else {
    auto* fabricated = Owner()->GetOrAdd<FabricatedLipSync>();
    fabricated->Initialize(targetRenderers);
    _runners.push_back(fabricated);
  }
  SetEnable(false);
  // A further body gets new runners but no second set of subscriptions.
  if (std::exchange(_isInitialized, true)) return;
  QualityManager::Current().LipSyncSetting.IsOnObservable().Subscribe(this, [this](bool isOn) {
    if (!isOn) SetEnable(false);
    _isLipSyncEnable = isOn;
  });
  voiceStateObservable.Subscribe(this, [this](VoiceState state) { UpdateControllerState(state); });
}

void LipSyncController::ListenToVowels(const MouthShapes::Renderers& targetRenderers) {
  const MouthShapes::Renderers mouths = MouthShapes::Among(targetRenderers);
  if (mouths.empty()) return;
  auto* context = Get<PhonemeLipSync>();
  if (!context) context = Owner()->Add<PhonemeLipSync>(_input);
  _runners.push_back(context);
  for (const auto& mouth : mouths) {
    auto* driver = mouth->Owner()->Add<LipSyncBlendShape>(mouth.Get());
    context->onLipSyncUpdate.Subscribe(
        driver, [driver](const LipSyncResult* result) { driver->OnLipSyncUpdate(*result); });
    _runners.push_back(driver);
  }
}

void LipSyncController::UpdateControllerState(VoiceState voiceState) {
  _voiceState = voiceState;
  SetEnable(_isLipSyncEnable && (voiceState == VoiceState::Speaking || SaysPhrase()));
}

Task<> LipSyncController::FollowTextEmoteAsync() {
  // Others may begin to say something meanwhile.
  _phraseEndsAt = TextEmoteUtil::speakFinishAt();
  UpdateControllerState(_voiceState);
  // A later phrase moves _phraseEndsAt, so an earlier call waits for that one too. Then the stored
  // voice state decides, and a mouth whose user is still speaking keeps moving.
  co_await WaitUntil([this] { return !SaysPhrase(); }, LifeToken());
  UpdateControllerState(_voiceState);
}

bool LipSyncController::SaysPhrase() const {
  return App::Current().Time().RealTime() < _phraseEndsAt;
}

void LipSyncController::SetEnable(bool isEnable) {
  for (const auto& runner : _runners) {
    if (runner) runner->SetEnabled(isEnable);
  }
}

}  // namespace Zorvan
