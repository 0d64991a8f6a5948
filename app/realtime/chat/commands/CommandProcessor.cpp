/*
 * Takes the texts of the moderator channel apart and hands each to the executor registered under
 * its code. An attached scene brings the subscription to the chat session's commands; Execute then
 * checks shape, code, target and sender before an executor runs. Executors, scene and subscription
 * share one state, and an executor must be added before its command arrives, since an unknown code
 * is dropped.
 */
#include "app/realtime/chat/commands/CommandProcessor.h"

#include "app/core/SceneMainBase.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/ModeratorExecutors.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

struct Commands {
  std::map<std::string, std::unique_ptr<CommandProcessor::Executor>> Executors;
  Ref<SceneMainBase> Scene;
  SubscriptionBag Listening;
  Subject<CommandProcessor::Pong> Pongs;
};

AppStatic<Commands> State;

// A sender who is not here, such as the city or an operator's tool, has passed the relay's check.
bool IsOrdinaryMember(const std::string& userId) {
  const Ref<LiveSessionManager> manager = LiveSessionManager::Instance();
  const auto* member = manager ? manager->MemberManager().TryGetMemberByUserId(userId) : nullptr;
  return member &&
         !SystemAuthorityExtensions::Intersect(member->Authorities(), SystemAuthority::AreaManager);
}

}  // namespace

void CommandProcessor::Init() {
  AddModeratorExecutors();
}

// A second executor with the same code replaces the first.
void CommandProcessor::Add(std::unique_ptr<Executor> executor) {
  const std::string code = executor->CommandCode();
  State->Executors[code] = std::move(executor);
}

void CommandProcessor::AttachScene(SceneMainBase* scene) {
  State->Scene = scene;
  // The old subscription goes first, or each command would be carried out twice while the former
  // scene still lives.
  State->Listening.Clear();
  const Ref<LiveSessionManager> manager = LiveSessionManager::Instance();
  if (!manager) return;
  State->Listening.Add(manager->Chat().OnGotMessageFromManager().Subscribe(
      scene, [](const ChatSessionManager::Command& got) { Execute(got.UserId, got.Payload); }));
}

// The subscription is left alone, so a command that still comes in runs its executor without a
// scene.
void CommandProcessor::DetachScene() {
  State->Scene = nullptr;
}

void CommandProcessor::Execute(const std::string& senderId, const GmCommandPayload& payload) {
  const std::vector<std::string> fields = CommandCodes::FieldsOf(payload.Message);
  const auto executor = State->Executors.find(fields[0]);
  // There is at least one field even for an empty text, so fields[0] can be read before the count
  // is checked. "MUTE:0:1" splits into MUTE, 0 and 1 and passes {"1"} on; "MUTE" alone has no
  // target and is dropped.
  if (fields.size() < 2 || executor == State->Executors.end() || !IsCmdTarget(fields[1])) return;
  if (CommandCodes::IsModeration(fields[0]) && IsOrdinaryMember(senderId)) return;
  executor->second->Execute({fields.begin() + 2, fields.end()}, senderId, State->Scene);
}

bool CommandProcessor::IsCmdTarget(const std::string& targetUserId) {
  return targetUserId == CommandCodes::Everybody || targetUserId == SignedIn::User().ID();
}

Subject<CommandProcessor::Pong>& CommandProcessor::PongReceivedSubject() {
  return State->Pongs;
}

}  // namespace Zorvan
