#include "app/realtime/RealtimeFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/effects/CommonMaterialController.h"
#include "app/live/forum/ForumScene.h"
#include "app/realtime/avatars/AvatarSpawner.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/moderation/KickUserListDialog.h"
#include "app/realtime/moderation/TransferUserSelectDialog.h"
#include "app/realtime/moderation/console/GMKickMoveButton.h"
#include "app/realtime/moderation/display/GMDisplayController.h"
#include "app/realtime/panels/live/LiveChatPanelController.h"
#include "app/realtime/services/PublicAreaService.h"
#include "app/realtime/session/LiveServices.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/SettingExtensions.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

void AddModeratorTools(SceneObject& sessions) {
  auto& tools = SettingExtensions::Current().Tools;
  tools[SettingTool::Console] = [console = Ref(sessions.Add<GMKickMoveButton>())] {
    console->OnOpenChatPanel();
  };
  tools[SettingTool::Display] = [display = Ref(sessions.Add<GMDisplayController>())] {
    display->OnClickOpenDisplay(true);
  };
  tools[SettingTool::Transfer] = [] { TransferUserSelectDialog::Open(); };
  tools[SettingTool::EventAreaKick] = [] {
    const auto* forum = App::Current().Scenes().FindFirst<ForumScene>();
    const bool hasEvent = forum && forum->EventDetail();
    KickUserListDialog::Open({hasEvent ? forum->EventDetail()->ForumEventId.Str() : ""});
  };
}

}  // namespace

void AddRealtimeFeature(MainSystem& mainSystem) {
  SceneObject* sessions = SceneObject::Create("LiveSessionManager", mainSystem.Owner());
  auto* manager = sessions->Add<LiveSessionManager>();
  AvatarSpawner::RegisterTemplates();
  ReplicatedTemplates::Register(NetworkDisplayModel::TemplateKey, NetworkDisplayModel::Create);
  LiveServices::Register<PublicAreaService>();
  mainSystem.GlobalUIManager->AddControl<LiveMicrophone>(ControlType::Microphone,
                                                         ControlPlace::Bottom);
  LiveChatPanelController::AddTo(*mainSystem.GlobalUIManager, manager->Chat());
  AddModeratorTools(*sessions);
  CommonMaterialController::RegisterKind();
  CommandProcessor::Init();
  SendCommandProcessor::Init();
}

}  // namespace Zorvan
