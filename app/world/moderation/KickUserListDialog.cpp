/*
 * Finds the users by asking rather than from a member list: a ping goes out to everybody, and each
 * pong starts a profile request that ends in a new row. Rows therefore appear in the order in
 * which profiles arrive. On confirming, the ticked users are banned from the forum event if there
 * is one, and then the kick command goes to each of them.
 */
#include "app/world/moderation/KickUserListDialog.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/facade/NetworkClientEvent.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double AnswerSeconds = 10;

}  // namespace

void KickUserListDialog::Initialize(const Argument& argument) {
  _forumEventId = argument.ForumEventId;
  GlobalUIManager::Current().ForcePortrait();
  SetUpUsers(Texts::UserSelectText(), Texts::KickSelectedUserText());
  DiscoverUserAsync(NextLoad()).Forget();
}

Task<> KickUserListDialog::DiscoverUserAsync(CancelToken token) {
  SubscriptionBag answers;
  // Subscribed before the ping is sent, so that not even the quickest pong is missed.
  CommandProcessor::PongReceivedSubject().Subscribe(
      answers, [this, token](const CommandProcessor::Pong& pong) {
        OnReceivedReply(pong.UserId, pong.CharacterId, token).Forget();
      });
  SendCommandProcessor::Send(CommandCodes::Ping, CommandCodes::Everybody);
  // Keeps this coroutine, and with it the bag of subscriptions, alive while answers come in.
  // Profile requests that a pong has already started run on under the same token.
  co_await Delay(AnswerSeconds, token);
}

Task<> KickUserListDialog::OnReceivedReply(std::string userId, std::string characterId,
                                           CancelToken token) {
  try {
    const auto profile =
        co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
            characterId, RequestLevel::Silent, token);
    token.ThrowIfCanceled();
    AddUser({profile->CharacterName.Str(), userId, profile->IconPath.Str()});
    RefreshList();
  } catch (const Canceled&) {
    SetType(EDialogType::Default);
  }
}

Task<> KickUserListDialog::KickAsync() {
  if (!SignedIn::MayModerate()) co_return;
  // The ids are copied before the first wait, so a tick changed during the ban request does not
  // alter who is kicked.
  std::vector<String> targets;
  for (const User& user : SelectedUsers()) targets.emplace_back(user.UserId);
  if (!_forumEventId.empty())
    co_await NetworkClientEvent::Current().RequestForumEventBan(_forumEventId, targets);
  for (const String& target : targets) {
    SendCommandProcessor::Send(CommandCodes::EventAreaKick, target.Str());
  }
  Close();
  co_await NextFrame();
  OkCancelDialog::Open({.Title = Texts::ForceLeaveProcessComplete(),
                        .Message = Texts::ForceLeaveProcessCompleteMessage(),
                        .OKButtonText = Texts::CloseText()});
}

}  // namespace Zorvan
