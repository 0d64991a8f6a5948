/*
 * Registers the chat commands of karaoke rooms, in both directions. Senders turn arguments into a
 * command for the chat, and executors act on a command that has come in, given its sender and the
 * current scene. AddKaraokeCommands hands them over to the two processors, which own them from
 * then on.
 */
#include "app/karaoke/house/KaraokeCommands.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/karaoke/house/KaraokeRoomScene.h"
#include "app/karaoke/rooms/SharedSongResult.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

using Words = std::vector<std::string>;

// Null when there is no scene or when it is not a karaoke room, so callers have to check the
// result.
KaraokeRoomScene* AsRoom(SceneMainBase* scene) {
  return dynamic_cast<KaraokeRoomScene*>(scene);
}

bool IsOwn(const std::string& userId) {
  return userId == SignedIn::User().ID();
}

class KaraokeSongResultSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::KaraokeSongResultShare; }
  void Send(ChatSessionManager& chat, const std::string& target, const Words& args) override {
    // Both arguments are needed, and the first must not be empty; otherwise nothing is sent.
    if (args.size() < 2 || args[0].empty()) return;
    // The first argument goes out masked and the second as it is, in the order in which the
    // executor hands them to SharedSongResult::Read.
    chat.SendCommand(ColonForm(target, {SharedSongResult::Masked(args[0]), args[1]}), false);
  }
};

class KaraokeSongResultExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::KaraokeSongResultShare; }
  void Execute(const Words& args, const std::string& senderId, SceneMainBase* scene) override {
    KaraokeRoomScene* room = AsRoom(scene);
    // The number of arguments is checked before they are read. The user's own result is dropped,
    // and so is that of a sender whose turn it is not, so nobody can put a result on the screen
    // during another guest's turn.
    if (!room || args.size() < 2 || IsOwn(senderId) || !room->IsTurnOf(senderId)) return;
    auto shared = SharedSongResult::Read(args[0], args[1]);
    // Arguments that cannot be read leave the room as it is.
    if (!shared) return;
    for (auto& place : shared->Result.RankingAround.Edit())
      place.IconPath = ZorvanServiceSettings::Current().InOwnCity(place.IconPath.Str());
    room->OnReceivedOtherUserSongResult(shared->Result, shared->Score);
  }
};

class KaraokeFetchRoomInfoExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::KaraokeRoomRequireFetchRoomInfo; }
  void Execute(const Words&, const std::string& senderId, SceneMainBase* scene) override {
    KaraokeRoomScene* room = AsRoom(scene);
    // The guest who sent the command does not fetch on it. The fetch runs on its own, so the next
    // command need not wait for it.
    if (room && !IsOwn(senderId)) room->FetchRoomInfoAsync().Forget();
  }
};

// The code is taken, and has no effect: no room belongs to a guest.
class KaraokeDelegateOwnerExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::KaraokeRoomDelegateOwner; }
  void Execute(const Words&, const std::string&, SceneMainBase*) override {}
};

// Asks the city to publish the command.
class KaraokeRoomCommandSender : public SendCommandProcessor::Sender {
 public:
  explicit KaraokeRoomCommandSender(std::string code) : _code(std::move(code)) {}
  std::string CommandCode() const override { return _code; }
  void Send(ChatSessionManager& chat, const std::string& target, const Words& args) override {
    // Just the first argument goes along, and an empty string stands in when there is none, so the
    // request has one argument in either case.
    chat.SendCommand(RequestForm(target, {args.empty() ? "" : args[0]}), true);
  }

 private:
  std::string _code;
};

}  // namespace

void AddKaraokeCommands() {
  CommandProcessor::Add(std::make_unique<KaraokeSongResultExecutor>());
  CommandProcessor::Add(std::make_unique<KaraokeFetchRoomInfoExecutor>());
  CommandProcessor::Add(std::make_unique<KaraokeDelegateOwnerExecutor>());
  SendCommandProcessor::Add(std::make_unique<KaraokeSongResultSender>());
  // These three differ in their code alone, so they share one class of sender. The kick is
  // registered here for sending only.
  for (const char* code : {CommandCodes::KaraokeRoomRequireFetchRoomInfo,
                           CommandCodes::KaraokeRoomDelegateOwner, CommandCodes::KaraokeRoomKick}) {
    SendCommandProcessor::Add(std::make_unique<KaraokeRoomCommandSender>(code));
  }
}

}  // namespace Zorvan
