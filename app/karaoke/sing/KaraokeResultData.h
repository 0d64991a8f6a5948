/*
 * Holds what a result screen needs, independent of which server answer it came from. The
 * converters fill it, and GetRankInfoText reads the rating flag and the two high scores from it.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/api/ops/karaoke/KaraokeSongRecords.h"

namespace Zorvan {

struct KaraokeRankingGetResponseRanking;

enum class KaraokeResultType { None = 0, Song = 1, Archive = 2 };

struct KaraokeResultRankingAroundData {
  // Empty when the server's row has no score, which differs from a score of 0.
  std::optional<float> Score;
  std::int32_t Rank = 0, MasterKaraokeSongId = 0;
  bool IsMe = false;
  std::string CharacterId, CharacterName, IconPath, KaraokeArchiveRecordId;

  bool operator==(const KaraokeResultRankingAroundData&) const = default;
};

// What the screens tell about a song that was sung, or an archive that was played.
struct KaraokeResultData {
  KaraokeResultType Type = KaraokeResultType::None;
  bool EnableRating = false;
  // Either may be missing; which of them are present decides the wording in GetRankInfoText.
  std::optional<float> PreviousHighScore, UpdateHighScore;
  // 0: none.
  std::int32_t MasterKaraokeRankingId = 0;
  std::vector<KaraokeResultRankingAroundData> RankingAround;

  bool operator==(const KaraokeResultData&) const = default;
};

// `result` may be null; the data then has type Song and defaults elsewhere.
KaraokeResultData ToKaraokeResultData(const KaraokeSongSaveResultResponseResult* result);
KaraokeResultRankingAroundData ToKaraokeResultRankingAroundData(
    const KaraokeSongSaveResultResponseResultRankingAround& row);
KaraokeResultRankingAroundData ToKaraokeResultRankingAroundData(
    const KaraokeRankingGetResponseRanking& row);
// Empty without a score.
std::string GetRankInfoText(const KaraokeResultData& data);

}  // namespace Zorvan
