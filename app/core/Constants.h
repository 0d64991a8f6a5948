#pragma once

#include <cstdint>
#include <string>

// Names, keys, formats and limits that several features share.
namespace Zorvan::Constants {

inline constexpr const char* PRODUCT_NAME = "Orlix metaverse";
inline constexpr const char* GALLERY_NAME = "Orlix";
inline constexpr const char* Platform = "Android";
inline constexpr const char* TERMS_OF_SERVICE_VERSION_FILE_NAME = "terms_of_service_version.json";
inline constexpr const char* SERVICE_STATUS_FILE_NAME = "service_status.json";
inline constexpr const char* MAINTENANCE_INFO_FILE_NAME = "maintenance_info.json";
inline constexpr const char* TUTORIAL_TIPS_NAME = "TutorialTips";
inline constexpr const char* PRESENT_ICON_ASSET_PATH = "GiftIcon";
// The assets that are downloaded first.
inline constexpr const char* LABEL_AB_INITIAL = "initial";
inline constexpr const char* KARAOKE_ROOM_FULL_MSG = "満席のため入室できません。";

// Preference keys stand in Prefs.h.
inline constexpr const char* CLIENT_DUMMY_VERSION_PREF_KEY = "ClientDummyVersion";
inline std::string GetLandingEventReadFlagKey(std::int64_t eventId) {
  return "LandingEventReadFlagKey" + std::to_string(eventId);
}

// Realtime sessions: {0} the session type and {1} the area, or {0} the service and {1} the room.
inline constexpr const char* PUBLIC_SESSION_NAME_FORMAT = "SESSION_PUBLIC_{0}_{1}";
inline constexpr const char* PRIVATE_SESSION_NAME_FORMAT = "SESSION_PRIVATE_{0}_ID{1}";
inline constexpr const char* PUBLIC_SESSION_TYPE_MASTER_AREA = "MASTER_AREA";
inline constexpr const char* PUBLIC_SESSION_TYPE_BUILDING_AREA = "BUILDING_AREA";
inline constexpr const char* GM_CHAT_CHANNEL_PREFIX = "CHAT_GM_ID";
inline constexpr const char* DEV_CHAT_CHANNEL_FORMAT = "ENV_{0}-{1}";
inline constexpr int REALTIME_REJOIN_RETRY_NUM = 5;
inline constexpr double ENTER_LOBBY_TIMEOUT = 60;
inline constexpr double CHAT_CONNECT_TIMEOUT = 60;
inline constexpr double REALTIME_CONNECT_TIMEOUT = 60;
inline constexpr float JOIN_RETRY_DURATION = 60;
inline constexpr int AUTO_EXIT_LIVE_AFTER = 10;
inline constexpr int SEND_AREA_CONNECTION_AMOUNT_INTERVAL = 1;
inline constexpr int SEND_LIVE_CONNECTION_AMOUNT_INTERVAL = 1;

inline constexpr int BADGE_COUNT_LIMIT = 99;
inline constexpr int NEWS_TIME_TO_OBSOLESCENCE = 7;
// Master data keeps lengths and speeds in thousandths.
inline constexpr float MasterDataUnit = 1000;
inline constexpr int AVATAR_RETRY_NUM = 3;
inline constexpr float LIVE_BGM_VOLUME_TURN_DOWN_RATE = 0.5f;
inline constexpr float MIC_ON_OFF_EVENT_TRIGGER_INTERVAL = 3;
inline constexpr int PORTAL_TEXT_ONE_LINE_LENGTH_MAX = 13;
inline constexpr int PORTAL_TEXT_LENGTH_MAX = 26;
inline constexpr int TEXT_MAX_VISIBLE_CHARACTERS = 99999;
inline constexpr float TABLET_SCALE = 0.8f;
inline constexpr int KARAOKE_SINGER_START_PLAYER_RETRY_COUNT = 5;
inline constexpr int KARAOKE_RESULT_TIME = 10000;
inline constexpr int MAX_DISPLAY_FOLLOWERS = 999999999;
inline constexpr int KARAOKE_RESERVATION_CAPACITY = 20;

enum class ItemType : std::int32_t {
  None = 0,
  Avatar = 1,  // retired
  Emote = 2,
  Interior = 3,
  Room = 4,
  Floor = 5,
  Wall = 6,
  Feel = 7,
  Gift = 8,
  Character = 9,  // retired
  Parts = 10,
  Clothes = 11,
  Accessory = 12,
  LiverGift = 13,
  ItemUsableEmote = 14,
  Material = 15,
  Badge = 16,
  Ticket = 17,
  StampCard = 18
};

enum class TutorialType : std::int32_t {
  None = -1,
  Myroom = 1,
  HowToPlay = 2,
  City = 3,
  Gallery = 4,
  MeetGreet = 5,
  MyroomOpen = 6,
  RiddleGame = 7,
  KaraokeFront = 8,
  KaraokeRoomEnter = 9,
  LiverRanking = 10,
  KaraokeReserve = 11,
  Halloween2023Event = 12,
  VoiceToSerifu = 13,
  KaraokeRoom = 14,
  KaraokeSingleRoom = 15,
  KaraokeArchive = 16,
  KaraokeSingleRoomAndArchive = 17,
  KaraokeRoomAndArchive = 18,
  StampCardFinalReport = 19
};

}  // namespace Zorvan::Constants

namespace Zorvan::TagName {
inline constexpr const char* PLAYER = "Player";
inline constexpr const char* GROUP_EMOTE = "GroupEmote";
}  // namespace Zorvan::TagName

// What a crash report tells about the last moments of the app.
namespace Zorvan::CrashReportKeys {
inline constexpr const char* SCENE_TRANSITION_KEY = "scene_transition";
inline constexpr const char* API_REQUEST_KEY = "api_request";
inline constexpr const char* API_RESPONSE_KEY = "api_response";
inline constexpr const char* OPEN_DIALOG_KEY = "open_dialog";
}  // namespace Zorvan::CrashReportKeys
