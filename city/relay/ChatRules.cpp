/*
 * Judges each chat line before the relay passes it on, and reads out what the relay itself has to
 * act on. Review splits lines by channel: on a command channel the right to moderate counts,
 * elsewhere length, banned words and the sender's identity do. OrderIn, SongResultIn and
 * IsRemembered then work on lines that have passed. The host of a room is a special case, as their
 * commands travel in ordinary talk.
 */
#include "city/relay/ChatRules.h"

#include "app/karaoke/rooms/SharedSongResult.h"
#include "app/realtime/chat/ChatPayload.h"
#include "app/realtime/chat/CommandCodes.h"
#include "city/content/UserText.h"
#include "city/relay/Admission.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// Of a picture in the city.
constexpr std::size_t LongestPath = 256;

// Nobody's app can write a longer one, and it would cover everybody's screen.
bool IsWritable(const ChatPayload& payload) {
  // The length counts UTF-16 units, so a character outside the basic plane, such as most emoji,
  // takes two. The icon's path is measured in bytes.
  constexpr std::size_t longest = ChatPayload::LongestMessage;
  return IsLine(payload.Message, longest) && Utf8::Utf16Length(payload.Message) <= longest &&
         payload.IconPath.size() <= LongestPath;
}

// What the host of a room says to the apps of the guests; empty for any other line.
std::string HostCommandIn(const Admission& sender, const Messages::ChatLine& line) {
  if (!sender.IsHost || CommandCodes::IsChannel(line.Channel)) return {};
  const std::optional<ChatPayload> payload = ChatPayload::Deserialize(line.Text);
  return payload && CommandCodes::IsOfRoomHost(payload->Message) ? payload->Message : "";
}

}  // namespace

std::optional<std::string> ChatRules::Review(const Admission& sender,
                                             const Messages::ChatLine& line) const {
  return CommandCodes::IsChannel(line.Channel) ? ReviewCommand(sender, line)
                                               : ReviewTalk(sender, line);
}

std::optional<std::string> ChatRules::ReviewCommand(const Admission& sender,
                                                    const Messages::ChatLine& line) {
  std::string command = line.Text;
  // A request separates its fields by spaces. Without the prefix, "a b c" becomes "a:b:c", so that
  // the code can be cut off at the first colon in either form.
  if (command.starts_with(CommandCodes::RequestPrefix)) {
    command.erase(0, CommandCodes::RequestPrefix.size());
    std::ranges::replace(command, ' ', ':');
  }
  // Without a colon, find gives npos and the whole command is its code.
  const std::string code = command.substr(0, command.find(':'));
  if (CommandCodes::IsModeration(code) && !sender.MayModerate(line.Channel)) return std::nullopt;
  // The relay itself says who is there.
  if (code == CommandCodes::Pong) return std::nullopt;
  // A forwarded line goes out in the rewritten form, any other just as it was sent.
  return line.IsForwarded ? command : line.Text;
}

// The payload is read as its receivers will read it, so that no escape hides a word.
std::optional<std::string> ChatRules::ReviewTalk(const Admission& sender,
                                                 const Messages::ChatLine& line) const {
  std::optional<ChatPayload> payload = ChatPayload::Deserialize(line.Text);
  // Text that is no payload is wrapped in one here, so the same limits hold for it.
  if (!IsWritable(payload.value_or(ChatPayload{.Message = line.Text}))) return std::nullopt;
  // One banned word replaces the whole line, not just the word.
  if (_hasBannedWord(payload ? payload->Message : line.Text)) return std::string(ChatPayload::MaskedText);
  if (!payload || payload->InvalidChat) return line.Text;
  // Overwrites whatever the app has put there, so nobody speaks under another's name in a payload.
  payload->Sender = sender.Who.Name;
  payload->SenderId = sender.Who.CharacterId;
  return ChatPayload::Serialize(*payload);
}

bool ChatRules::IsPhrase(std::string_view text) const {
  return IsName(text, _longestPhrase) && !_hasBannedWord(text);
}

std::optional<ChatRules::Order> ChatRules::OrderIn(const Admission& sender,
                                                   const Messages::ChatLine& line) {
  const bool isCommand = CommandCodes::IsChannel(line.Channel);
  const std::vector<std::string> fields =
      CommandCodes::FieldsOf(isCommand ? line.Text : HostCommandIn(sender, line));
  // An order needs a code and a target.
  if (fields.size() < 2) return std::nullopt;
  if (CommandCodes::IsKick(fields[0])) return Order{Order::Kind::Kick, fields[1]};
  if (fields[0] == CommandCodes::Ping) return Order{Order::Kind::Find, fields[1]};
  if (fields[0] != CommandCodes::Mute) return std::nullopt;
  // A third field of "0" lifts the mute; any other value, or none, imposes it.
  const bool isOver = fields.size() > 2 && fields[2] == "0";
  return Order{isOver ? Order::Kind::Unmute : Order::Kind::Mute, fields[1]};
}

std::optional<SharedSongResult> ChatRules::SongResultIn(const Messages::ChatLine& line) {
  const std::vector<std::string> fields = CommandCodes::FieldsOf(line.Text);
  const bool isResult = CommandCodes::IsChannel(line.Channel) && fields.size() > 3 &&
                        fields[0] == CommandCodes::KaraokeSongResultShare;
  if (!isResult) return std::nullopt;
  // A result that can't be read still counts as one and comes back with default values, since none
  // means another command.
  return SharedSongResult::Read(fields[2], fields[3]).value_or(SharedSongResult());
}

// Looks like a host's command from anyone else count as talk, because HostCommandIn answers for
// hosts alone.
bool ChatRules::IsRemembered(const Admission& sender, const Messages::ChatLine& line) {
  return !CommandCodes::IsChannel(line.Channel) && HostCommandIn(sender, line).empty();
}

}  // namespace Zorvan
