/*
 * Sets up live sessions: it creates the object that carries the session manager, then registers
 * templates, controls, panels and command handling. The manager has to come first, since the chat
 * panel, the reaction to silencing and the muting of the voice all reach into it. What is
 * subscribed or handed over here does its work later, when the observed state changes or a
 * microphone is asked for.
 */
#include "app/realtime/RealtimeFeature.h"

#include "app/audio/recording/DynamicRecorder.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/live/effects/CommonMaterialController.h"
#include "app/realtime/avatars/AvatarSpawner.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/ModeratorExecutors.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/panels/live/LiveChatPanelController.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/DynamicVoiceMicrophone.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/UserData.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

namespace {

// While the voice chat records, the microphone is its own.
std::unique_ptr<IDynamicMicrophone> LendMicrophone() {
  // Null means that nothing is lent. That is so without a session manager or recorder, while
  // recording is off, and when the recorder uses another kind of microphone.
  const Ref<LiveSessionManager> sessions = LiveSessionManager::Instance();
  const VoiceRecorder* chat = sessions ? sessions->Voice().Recorder() : nullptr;
  const bool isHeld =
      chat && chat->RecordingEnabled() && chat->Microphone() == MicrophoneKind::Native;
  return isHeld ? std::make_unique<DynamicVoiceMicrophone>(sessions->Voice()) : nullptr;
}

}  // namespace

void AddRealtimeFeature(MainSystem& mainSystem) {
  SceneObject* sessions = SceneObject::Create("LiveSessionManager", mainSystem.Owner());
  auto* manager = sessions->Add<LiveSessionManager>();
  AvatarSpawner::RegisterTemplates();
  mainSystem.GlobalUIManager->AddControl<LiveMicrophone>(ControlType::Microphone,
                                                         ControlPlace::Bottom);
  LiveChatPanelController::AddTo(*mainSystem.GlobalUIManager, manager->Chat());
  CommonMaterialController::RegisterKind();
  CommandProcessor::Init();
  SendCommandProcessor::Init();
  mainSystem.SceneTransition->OnSceneChangeFinished.Subscribe(&mainSystem, KeepSilenced);
  // Acts on the change back alone; becoming silenced does nothing here.
  manager->Chat().IsSilenced.SubscribeChanges(manager, [](bool isSilenced) {
    if (!isSilenced) EndSilence();
  });
  // The function is handed over, not its result, so the recorder's state can be looked up at the
  // time of borrowing.
  DynamicRecorder::BorrowFrom(LendMicrophone);
  mainSystem.PlayerData->User->ForgottenObservable().Subscribe(
      manager, [manager] { manager->Voice().SetMute(true); });
}

}  // namespace Zorvan
