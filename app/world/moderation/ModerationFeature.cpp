/*
 * Joins moderation to the running game: it registers the template for replicated displays, adds
 * rows to the Tools section of the settings and installs the executors for move commands. Every
 * row brings its own condition and its own action. The console and the display controller are
 * components on one scene object created here, and their rows reach them through a Ref.
 */
#include "app/world/moderation/ModerationFeature.h"

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/live/forum/ForumScene.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/settings/SettingExtensions.h"
#include "app/user/SignedIn.h"
#include "app/world/moderation/KickUserListDialog.h"
#include "app/world/moderation/MoveExecutors.h"
#include "app/world/moderation/TransferUserSelectDialog.h"
#include "app/world/moderation/console/GMKickMoveButton.h"
#include "app/world/moderation/display/GMDisplayController.h"
#include "engine/realtime/ReplicatedTemplates.h"

namespace Zorvan {

namespace {

bool IsGM() {
  return SignedIn::Character().IsGM();
}

bool HasDisplays() {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  const auto& displays = *MasterDataManager::Current().EventRoomDisplaySetting;
  // The area is tested first, so the group is not read while there is none. One display record for
  // the area's asset group is enough.
  return area && displays.GetRecordsByGroup(area->AreaAssetGroupId).FirstOrNone();
}

bool MayKickFromForum() {
  const Box<MasterArea>& area = PlayerDataManager::Current().CurrentArea();
  const CharacterData& character = SignedIn::Character();
  // Unlike the other tools this one is open to area moderators too, but for both roles only inside
  // a forum area.
  return area && area->Type == EnumAreaType::FORUM &&
         (character.IsGM() || character.IsAreaModerator());
}

void OpenForumKick() {
  const auto* forum = App::Current().Scenes().FindFirst<ForumScene>();
  // Without a forum scene, or before it has its event detail, the id passed on is empty; the
  // dialog then sends the kicks without a ban request.
  const bool hasEvent = forum && forum->EventDetail();
  KickUserListDialog::Open({hasEvent ? forum->EventDetail()->ForumEventId.Str() : ""});
}

void AddModeratorTools(SceneObject& owner) {
  using enum SettingSection;
  SettingExtensions& settings = SettingExtensions::Current();
  // IsGM is handed over as a function and not as its result, so the answer can follow a change of
  // character.
  settings.AddRow({Tools, 10, "transferButton", "send", Texts::TransferText, IsGM}, [] {
    // Done here because the transfer dialog does not turn the screen itself, while the kick dialog
    // does so in Initialize.
    GlobalUIManager::Current().ForcePortrait();
    TransferUserSelectDialog::Open();
  });
  settings.AddRow({Tools, 20, "consoleButton", "shield", Texts::GmConsoleText, IsGM},
                  [console = Ref(owner.Add<GMKickMoveButton>())] { console->OnOpenChatPanel(); });
  settings.AddRow(
      {Tools, 30, "displayButton", "image", Texts::DisplayListText,
       [] { return IsGM() && HasDisplays(); }},
      [display = Ref(owner.Add<GMDisplayController>())] { display->OnClickOpenDisplay(true); });
  settings.AddRow(
      {Tools, 40, "eventAreaKickButton", "logout", Texts::EventAreaKickText, MayKickFromForum},
      OpenForumKick);
}

}  // namespace

void AddModerationFeature(MainSystem& mainSystem) {
  ReplicatedTemplates::Register(NetworkDisplayModel::TemplateKey, NetworkDisplayModel::Create);
  AddModeratorTools(*SceneObject::Create("Moderation", mainSystem.Owner()));
  AddMoveExecutors();
}

}  // namespace Zorvan
