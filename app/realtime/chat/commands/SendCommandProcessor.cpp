/*
 * Turns a command code, a target and arguments into text for the moderator channel. Send looks up
 * the sender registered under the code, and that sender picks the form: the colon form goes out
 * for receivers to carry out, the request form asks the city to publish the command. Without a
 * connection only senders that allow a local send are called. Init must have run first, as an
 * unknown code is silently dropped.
 */
#include "app/realtime/chat/commands/SendCommandProcessor.h"

#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserData.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

using Args = SendCommandProcessor::Args;

// The pause before a command is carried out on this device instead of being sent.
constexpr double LocalSendSeconds = 0.3;

AppStatic<std::map<std::string, std::unique_ptr<SendCommandProcessor::Sender>>> Senders;

// Puts the separator before the target and each argument. GM_MOVE with target 42 and arguments
// lobby and 3 becomes "GM_MOVE:42:lobby:3". An empty argument keeps its separator, so in the colon
// form the ones behind it stay in their places.
std::string Join(std::string command, char separator, const std::string& target, const Args& args) {
  command += separator + target;
  for (const std::string& argument : args) command += separator + argument;
  return command;
}

class EventAreaKickSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::EventAreaKick; }
  void Send(ChatSessionManager& chat, const std::string& target, const Args&) override {
    chat.SendCommand(ColonForm(target), false);
  }
};

class PingUserSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::Ping; }
  void Send(ChatSessionManager& chat, const std::string& target, const Args&) override {
    chat.SendCommand(ColonForm(target), false);
  }
};

class PongUserSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::Pong; }
  void Send(ChatSessionManager& chat, const std::string& target, const Args&) override {
    const UserData& user = SignedIn::User();
    // The caller's arguments are ignored. The character's id is the first field behind the target,
    // where PongExecutor reads it.
    chat.SendCommand(ColonForm(target, {user.CharacterData->ID}), false);
  }
};

// A moderator can move herself also from a place without a session.
class GMMoveUserSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::GmMove; }
  bool AllowLocalSend() const override { return true; }
  void Send(ChatSessionManager& chat, const std::string& target, const Args& args) override {
    // With a connection the request is forwarded, and the command comes back through the channel.
    // Without one the colon form is used, because CommandProcessor splits at colons and would not
    // know the request form.
    if (chat.Connected()) return chat.SendCommand(RequestForm(target, args), true);
    ExecuteLocallyAsync(ColonForm(target, args)).Forget();
  }

  // Takes the command by value, since the coroutine goes on after its caller has returned.
  // CommandProcessor still checks the target, so a move meant for another user has no effect here.
  static Task<> ExecuteLocallyAsync(std::string command) {
    co_await Delay(LocalSendSeconds);
    CommandProcessor::Execute({}, GmCommandPayload::Create(command));
  }
};

}  // namespace

std::string SendCommandProcessor::Sender::ColonForm(const std::string& targetUserId,
                                                    const Args& args) const {
  return Join(CommandCode(), ':', targetUserId, args);
}

// The prefix ends in a space, so the code follows it directly: "/rpc GM_MOVE 42 lobby 3".
std::string SendCommandProcessor::Sender::RequestForm(const std::string& targetUserId,
                                                      const Args& args) const {
  return Join(std::string(CommandCodes::RequestPrefix) + CommandCode(), ' ', targetUserId, args);
}

void SendCommandProcessor::Init() {
  Add(std::make_unique<EventAreaKickSender>());
  Add(std::make_unique<GMMoveUserSender>());
  Add(std::make_unique<PingUserSender>());
  Add(std::make_unique<PongUserSender>());
}

void SendCommandProcessor::Add(std::unique_ptr<Sender> sender) {
  const std::string code = sender->CommandCode();
  (*Senders)[code] = std::move(sender);
}

void SendCommandProcessor::Send(const std::string& cmdCode, const std::string& targetUserId,
                                const Args& args) {
  const auto found = Senders->find(cmdCode);
  if (found == Senders->end()) return;
  ChatSessionManager& chat = LiveSessionManager::Instance()->Chat();
  Sender& sender = *found->second;
  // A sender that allows local sends is called in both cases and must check the connection itself.
  if (sender.AllowLocalSend() || chat.Connected()) sender.Send(chat, targetUserId, args);
}

}  // namespace Zorvan
