#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// The words of the moderator channel. A command is "CODE:target:argument:…".
struct CommandCodes {
  // The master id of the session follows.
  static constexpr std::string_view ChannelPrefix = "CHAT_GM_ID";
  static constexpr bool IsChannel(std::string_view name) { return name.starts_with(ChannelPrefix); }
  // "/rpc CODE target argument …" asks the city to publish the command.
  static constexpr std::string_view RequestPrefix = "/rpc ";
  static constexpr const char* Everybody = "0";

  static constexpr const char* Kick = "KICK";
  static constexpr const char* EventAreaKick = "EVENT_AREA_KICK";
  static constexpr const char* Move = "MOVE";
  static constexpr const char* GmMove = "GM_MOVE";
  static constexpr const char* Mute = "MUTE";
  static constexpr const char* Notice = "NOTICE";
  static constexpr const char* Ping = "PING";
  static constexpr const char* Pong = "PONG";
  static constexpr const char* Canpe = "CANPE";
  static constexpr const char* KaraokeRoomDelegateOwner = "KARAOKE_ROOM_DELEGATE_OWNER";
  static constexpr const char* KaraokeRoomRequireFetchRoomInfo =
      "KARAOKE_ROOM_REQUIRE_FETCH_ROOM_INFO";
  static constexpr const char* KaraokeRoomKick = "KARAOKE_ROOM_KICK";
  static constexpr const char* KaraokeSongResultShare = "KARAOKE_SONG_RESULT_SHARE";

  // Empty ones count too.
  static std::vector<std::string> FieldsOf(std::string_view command) {
    std::vector<std::string> fields(1);
    for (const char character : command) {
      character == ':' ? void(fields.emplace_back()) : fields.back().push_back(character);
    }
    return fields;
  }

  // Those that only a game master, a moderator or the city may send.
  static constexpr bool IsModeration(std::string_view code) {
    return IsKick(code) || code == Move || code == GmMove || code == Mute || code == Notice ||
           code == Ping || code == KaraokeRoomDelegateOwner ||
           code == KaraokeRoomRequireFetchRoomInfo;
  }
  static constexpr bool IsKick(std::string_view code) {
    return code == Kick || code == EventAreaKick || code == KaraokeRoomKick;
  }

  // What the host of an open room says to the guests' apps, as lines of the text chat: "KICK:" with
  // a character's id, or this.
  static constexpr std::string_view RoomClose = "ROOM_CLOSE";
  static constexpr bool IsOfRoomHost(std::string_view line) {
    const std::string_view code = line.substr(0, line.find(':'));
    return code == Kick || code == RoomClose;
  }
};

}  // namespace Zorvan
