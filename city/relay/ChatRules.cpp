#include "city/relay/ChatRules.h"

#include "app/realtime/chat/ChatPayload.h"
#include "app/realtime/chat/CommandCodes.h"
#include "city/relay/Admission.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

std::optional<std::string> ChatRules::Review(const Admission& sender,
                                             const Messages::ChatLine& line) const {
  const bool isCommand = line.Channel.starts_with(CommandCodes::ChannelPrefix);
  return isCommand ? ReviewCommand(sender, line) : ReviewTalk(sender, line);
}

bool ChatRules::MayModerate(const Admission& sender, const std::string& channel) {
  return sender.IsGameMaster || std::ranges::count(sender.ModeratedChannels, channel) > 0;
}

// Moderators get a channel's past. An old order to leave would send them away at each return.
bool ChatRules::IsRemembered(const Messages::ChatLine& line) {
  if (!line.Channel.starts_with(CommandCodes::ChannelPrefix)) return true;
  const std::string code = line.Text.substr(0, line.Text.find(':'));
  return !CommandCodes::IsModeration(code) || code == CommandCodes::Notice ||
         code == CommandCodes::Mute;
}

std::optional<std::string> ChatRules::ReviewCommand(const Admission& sender,
                                                    const Messages::ChatLine& line) {
  std::string command = line.Text;
  if (command.starts_with(CommandCodes::RequestPrefix)) {
    command.erase(0, CommandCodes::RequestPrefix.size());
    std::ranges::replace(command, ' ', ':');
  }
  const std::string code = command.substr(0, command.find(':'));
  if (CommandCodes::IsModeration(code) && !MayModerate(sender, line.Channel)) return std::nullopt;
  return line.IsForwarded ? command : line.Text;
}

std::optional<std::string> ChatRules::ReviewTalk(const Admission& sender,
                                                 const Messages::ChatLine& line) const {
  // Read as its receivers will read it, so that no escape hides a word.
  const std::optional<ChatPayload> payload = ChatPayload::Deserialize(line.Text);
  if (payload && !payload->SenderId.empty() && payload->SenderId != sender.CharacterId) {
    return std::nullopt;
  }
  if (line.IsForwarded && _hasBannedWord(payload ? payload->Message : line.Text)) {
    return std::string(ChatPayload::MaskedText);
  }
  return line.Text;
}

}  // namespace Zorvan
