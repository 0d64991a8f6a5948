#include "app/world/moderation/ModerationFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/forum/ForumScene.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/world/moderation/KickUserListDialog.h"
#include "app/world/moderation/MoveExecutors.h"
#include "app/world/moderation/TransferUserSelectDialog.h"
#include "app/world/moderation/console/GMKickMoveButton.h"
#include "app/world/moderation/display/GMDisplayController.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

void AddModeratorTools(SceneObject& owner) {
  auto& tools = SettingExtensions::Current().Tools;
  tools[SettingTool::Console] = [console = Ref(owner.Add<GMKickMoveButton>())] {
    console->OnOpenChatPanel();
  };
  tools[SettingTool::Display] = [display = Ref(owner.Add<GMDisplayController>())] {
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

void AddModerationFeature(MainSystem& mainSystem) {
  ReplicatedTemplates::Register(NetworkDisplayModel::TemplateKey, NetworkDisplayModel::Create);
  AddModeratorTools(*SceneObject::Create("Moderation", mainSystem.Owner()));
  AddMoveExecutors();
}

}  // namespace Zorvan
