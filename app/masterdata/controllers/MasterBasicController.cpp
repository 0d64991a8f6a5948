/*
 * Reads named numbers from the basic table and turns them into limits, ids, volumes and durations,
 * with a built-in default for each named setting. Lookups all pass through TryGetValue;
 * GetValueInt adds the conversion to whole numbers, and GetKaraokeVolume builds its key from the
 * situation. The share texts are the exception: their templates come from the basic text table,
 * reached through Manager, and are filled in here.
 */
#include "app/masterdata/controllers/MasterBasicController.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/record/Number.h"

namespace Zorvan {

std::optional<double> MasterBasicController::TryGetValue(const String& key) const {
  // Should a name occur twice, the first row found counts.
  const MasterBasic* basic = Data().FirstOrNone(&MasterBasic::Name, key);
  return basic ? std::optional(basic->Value) : std::nullopt;
}

int32_t MasterBasicController::GetValueInt(const String& key, int32_t defaultValue) const {
  const std::optional<double> value = TryGetValue(key);
  // NaN would pass through the clamp, and converting it to an integer is undefined, so it counts
  // as missing.
  if (!value || std::isnan(*value)) return defaultValue;
  // Clamped while still a double, since converting a number out of range is undefined: 3000000000
  // becomes 2147483647. The cast then drops the fraction, so 20.9 becomes 20 and -1.5 becomes -1.
  return static_cast<int32_t>(std::clamp<double>(*value, INT32_MIN, INT32_MAX));
}

double MasterBasicController::GetKaraokeReservationListTime() const {
  return TryGetValue("KARAOKE_RESERVATION_LIST_TIME").value_or(5000);
}

float MasterBasicController::GetKaraokeVoiceBaseVolume(float defaultValue, bool isOnline) const {
  return GetKaraokeVolume("VOICE", defaultValue, isOnline);
}

float MasterBasicController::GetKaraokeMusicBaseVolume(float defaultValue, bool isOnline) const {
  return GetKaraokeVolume("MUSIC", defaultValue, isOnline);
}

// Builds the key from mode, sound and device: online voice on an iPhone reads
// KARAOKE_VOICE_BASE_VOLUME_IOS, and offline music elsewhere reads
// SINGLE_KARAOKE_MUSIC_BASE_VOLUME_ANDROID. Whatever is not an iPhone uses the ANDROID rows.
float MasterBasicController::GetKaraokeVolume(const char* sound, float defaultValue,
                                              bool isOnline) const {
  const bool isIos = Platform::Current().Device().Info.Platform == PlatformKind::IPhone;
  const std::optional<double> value =
      TryGetValue(std::string(isOnline ? "KARAOKE_" : "SINGLE_KARAOKE_") + sound + "_BASE_VOLUME_" +
                  (isIos ? "IOS" : "ANDROID"));
  // The table counts in thousandths, so 800 becomes 0.8. The default is returned undivided and
  // must already be on the final scale.
  return value ? static_cast<float>(*value) / 1000 : defaultValue;
}

std::string MasterBasicController::GetKaraokeResultShareText(const std::string& songTitle,
                                                             const std::string& singerName,
                                                             float score) const {
  // A text in the table must keep these positions: {0} is the song, {1} the singer, {2} the score.
  return FormatShareText("KARAOKE_RESULT_TEXT",
                         "カラオケボックスOrlixで{0}/{1}で{2}点取ったよ!\n"
                         "#Orlixmetaverse #Orlix",
                         {songTitle, singerName, ShortestText(score)});
}

std::string MasterBasicController::GetKaraokeResultUnableScoreShareText(
    const std::string& songTitle, const std::string& singerName) const {
  // Takes only {0} and {1}, as there is no score to fill in.
  return FormatShareText("KARAOKE_RESULT_TEXT_UNABLE_SCORE",
                         "カラオケボックスOrlixで{0}/{1}を歌ったよ!\n"
                         "#Orlixmetaverse #Orlix",
                         {songTitle, singerName});
}

std::string MasterBasicController::FormatShareText(
    const char* key, const char* builtIn, std::initializer_list<TextValue> arguments) const {
  try {
    // GetText already falls back to the built-in text where the row is missing; the catch below is
    // for a row that is there but cannot be formatted.
    return StringExtensions::Format(Manager.BasicText->GetText(key, builtIn), arguments);
  } catch (const std::invalid_argument&) {
    // A slip in the table must not keep anybody from sharing.
    return StringExtensions::Format(builtIn, arguments);
  }
}

// Defines one getter per line. The default applies where the row is missing or NaN; a 0 in the
// table is a value and is returned as 0. Method names and keys do not always agree:
// KaraokeVoteItemExpirationSpan reads FAVORITE_TICKET_EXPIRATION_SPAN, so search for both when
// renaming.
#define BASIC_VALUE(name, key, defaultValue) \
  int32_t MasterBasicController::name() const { return GetValueInt(key, defaultValue); }
BASIC_VALUE(KaraokePopularSongNumber, "KARAOKE_POPULAR_SONG_NUMBER", 100)
BASIC_VALUE(KaraokeRankingDisplayResultNumber, "KARAOKE_RANKING_DISPLAY_RESULT", 20)
BASIC_VALUE(KaraokeAvailableTime, "KARAOKE_AVAILABLE_TIME", 0)
BASIC_VALUE(KaraokeShopId, "KARAOKE_SHOP_ID", 128001)
BASIC_VALUE(KaraokeSingleRoomId, "KARAOKE_SINGLE_ROOM_ID", 1433001)
BASIC_VALUE(ArchiveAvatarEmoteId1, "ARCHIVE_AVATAR_EMOTE_ID1", 0)
BASIC_VALUE(ArchiveAvatarEmoteId2, "ARCHIVE_AVATAR_EMOTE_ID2", 0)
BASIC_VALUE(KaraokeSupportItemId, "KARAOKE_SUPPORT_ITEM_ID", 143317001)
BASIC_VALUE(KaraokeVoteItemExpirationSpan, "FAVORITE_TICKET_EXPIRATION_SPAN", 180)
BASIC_VALUE(RiddleRoomRecordDuration, "RIDDLE_ROOM_RECORD_DURATION", 20)
BASIC_VALUE(AIConversationRecordDuration, "NPC_AI_CONVERSATION_RECORD_DURATION", 20)
#undef BASIC_VALUE

}  // namespace Zorvan
