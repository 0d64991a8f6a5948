#include "app/karaoke/house/KaraokeCommands.h"

#include <charconv>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/house/KaraokeRoomScene.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/chat/CommandCodes.h"
#include "app/realtime/chat/commands/CommandProcessor.h"
#include "app/realtime/chat/commands/SendCommandProcessor.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"
#include "engine/json/Json.h"

namespace Zorvan {

namespace {

using Words = std::vector<std::string>;

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
  for (std::size_t at = text.find(from); at != std::string::npos;
       at = text.find(from, at + to.size()))
    text.replace(at, from.size(), to);
  return text;
}

KaraokeRoomScene* AsRoom(SceneMainBase* scene) {
  return dynamic_cast<KaraokeRoomScene*>(scene);
}

bool IsOwn(const std::string& userId) {
  return userId == SignedIn::User().ID();
}

// A colon would divide the command. Within JSON a "%3A" that somebody has in their name can be
// written in another way, so that it comes out as it was.
class KaraokeSongResultSender : public SendCommandProcessor::Sender {
  std::string CommandCode() const override { return CommandCodes::KaraokeSongResultShare; }
  void Send(ChatSessionManager& chat, const std::string& target, const Words& args) override {
    if (args.size() < 2 || args[0].empty()) return;
    const std::string json = Replaced(Replaced(args[0], "%3A", "%\\u0033A"), ":", "%3A");
    chat.SendCommand(ColonForm(target, {json, args[1]}), false);
  }
};

class KaraokeSongResultExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::KaraokeSongResultShare; }
  void Execute(const Words& args, const std::string& senderId, SceneMainBase* scene) override {
    KaraokeRoomScene* room = AsRoom(scene);
    if (!room || args.size() < 2 || args[0].empty() || IsOwn(senderId)) return;
    if (!room->IsTurnOf(senderId)) return;
    try {
      auto result = FromJson<KaraokeSongSaveResultResponseResult>(Replaced(args[0], "%3A", ":"));
      for (auto& place : result.RankingAround.Edit())
        place.IconPath = ZorvanServiceSettings::Current().InOwnCity(place.IconPath.Str());
      float score = 0;
      const char* end = args[1].data() + args[1].size();
      if (std::from_chars(args[1].data(), end, score).ptr == end && score >= 0 && score <= 100)
        room->OnReceivedOtherUserSongResult(result, score);
    } catch (const JsonError&) {
      // Nothing to show.
    }
  }
};

class KaraokeFetchRoomInfoExecutor : public CommandProcessor::Executor {
  std::string CommandCode() const override { return CommandCodes::KaraokeRoomRequireFetchRoomInfo; }
  void Execute(const Words&, const std::string& senderId, SceneMainBase* scene) override {
    KaraokeRoomScene* room = AsRoom(scene);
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
  for (const char* code : {CommandCodes::KaraokeRoomRequireFetchRoomInfo,
                           CommandCodes::KaraokeRoomDelegateOwner, CommandCodes::KaraokeRoomKick}) {
    SendCommandProcessor::Add(std::make_unique<KaraokeRoomCommandSender>(code));
  }
}

}  // namespace Zorvan
