/*
 * Carries out the console's actions by sending chat commands to the session, and supplies the rows
 * that the dialog shows. Every row holds callbacks bound to this component, so a choice in the
 * list comes back here. Users who are kicked or moved are remembered until they leave, and their
 * leaving publishes a new list.
 */
#include "app/world/moderation/console/GMKickMoveButton.h"

#include <algorithm>

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"
#include "app/world/moderation/console/GMUserListDialog.h"

namespace Zorvan {

namespace {

// Joins code, target and arguments with colons: muting user u1 sends the mute code followed by
// ":u1:1".
void Command(const std::string& code, const std::string& targetAndArguments) {
  if (!SignedIn::MayModerate()) return;
  LiveSessionManager::Instance()->Chat().SendCommand(code + ":" + targetAndArguments, false);
}

}  // namespace

void GMKickMoveButton::OnCreate() {
  // The session manager has to exist before this component is created.
  LiveSessionManager::Instance()->MemberManager().MemberLeftObservable().Subscribe(
      this, [this](const Ref<NetworkAvatarModel>& member) {
        // Erasing yields 1 only for somebody sent away from here, and it forgets them, so a later
        // departure of the same user does not renew the list again.
        if (_sentAway.erase(member->userIdValue()) > 0) TriggerUpdateList();
      });
}

void GMKickMoveButton::OnOpenChatPanel() {
  if (!SignedIn::MayModerate()) return;
  // The dialog listens to a subject that belongs to this component, which is why the component's
  // life token goes along.
  GMUserListDialog::OpenAsync({GetUserDataList(), &_listSubject}, LifeToken()).Forget();
}

std::vector<GMUserScrollData> GMKickMoveButton::GetUserDataList() {
  std::vector<GMUserScrollData> rows;
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().AllMembers()) {
    rows.push_back({.UserId = member->userIdValue(),
                    .UserName = member->userNameValue(),
                    .LastSubmitSpawnPointId = _lastSubmitSpawnPointId,
                    .OnKick = std::bind_front(&GMKickMoveButton::OnKick, this),
                    .OnMove = std::bind_front(&GMKickMoveButton::OnMove, this),
                    .OnMuteOn = std::bind_front(&GMKickMoveButton::OnMuteOn, this),
                    .OnMuteOff = std::bind_front(&GMKickMoveButton::OnMuteOff, this)});
  }
  std::ranges::stable_sort(rows, {}, &GMUserScrollData::UserName);
  return rows;
}

void GMKickMoveButton::OnKick(const std::string& targetUserId) {
  // Noted before the command goes out, so that the departure it causes is recognised.
  _sentAway.insert(targetUserId);
  Command(CommandCodes::Kick, targetUserId);
}

void GMKickMoveButton::OnMove(const std::string& targetUserId, const std::string& sessionName,
                              int spawnPointId) {
  // This path does not go through Command, so it needs the check itself, before anything is
  // remembered.
  if (!SignedIn::MayModerate()) return;
  _sentAway.insert(targetUserId);
  _lastSubmitSpawnPointId = std::to_string(spawnPointId);
  SendCommandProcessor::Send(CommandCodes::GmMove, targetUserId,
                             {sessionName, _lastSubmitSpawnPointId});
}

void GMKickMoveButton::OnMuteOn(const std::string& targetUserId) {
  Command(CommandCodes::Mute, targetUserId + ":1");
}

void GMKickMoveButton::OnMuteOff(const std::string& targetUserId) {
  Command(CommandCodes::Mute, targetUserId + ":0");
}

}  // namespace Zorvan
