/*
 * Offers the app's tunable numbers, either by key with a default of the caller's or through named
 * getters that carry their own key and default. The getters hold no state and look the table up on
 * each call. The two share texts also live here, although their templates come from the basic text
 * table.
 */
#pragma once

#include <initializer_list>
#include <optional>
#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

// Declared only, which is enough for the signature below; the source file needs the full type to
// build the arguments.
class TextValue;

// Named numbers, so that limits and durations can change without a new version of the app.
class MasterBasicController : public MasterController<MasterBasic> {
 public:
  using MasterController::MasterController;

  // The number under a name; none where the table lacks it.
  std::optional<double> TryGetValue(const String& key) const;
  // Without its fraction.
  int32_t GetValueInt(const String& key, int32_t defaultValue) const;

  // Milliseconds.
  double GetKaraokeReservationListTime() const;
  // The default comes back as given, while a number from the table is divided by 1000 first.
  float GetKaraokeVoiceBaseVolume(float defaultValue, bool isOnline) const;
  float GetKaraokeMusicBaseVolume(float defaultValue, bool isOnline) const;
  std::string GetKaraokeResultShareText(const std::string& songTitle, const std::string& singerName,
                                        float score) const;
  std::string GetKaraokeResultUnableScoreShareText(const std::string& songTitle,
                                                   const std::string& singerName) const;

  // These getters go through GetValueInt, so fractions are cut and huge numbers are clamped.
  int32_t KaraokePopularSongNumber() const;
  int32_t KaraokeRankingDisplayResultNumber() const;
  int32_t KaraokeAvailableTime() const;
  int32_t KaraokeShopId() const;
  int32_t KaraokeSingleRoomId() const;
  int32_t ArchiveAvatarEmoteId1() const;
  int32_t ArchiveAvatarEmoteId2() const;
  int32_t KaraokeSupportItemId() const;
  int32_t KaraokeVoteItemExpirationSpan() const;
  int32_t RiddleRoomRecordDuration() const;
  int32_t AIConversationRecordDuration() const;

 private:
  // The sound is the middle of the key, VOICE or MUSIC.
  float GetKaraokeVolume(const char* sound, float defaultValue, bool isOnline) const;
  // The built-in text must itself be valid for the arguments, as it is the last resort and its
  // errors reach the caller.
  std::string FormatShareText(const char* key, const char* builtIn,
                              std::initializer_list<TextValue> arguments) const;
};

}  // namespace Zorvan
