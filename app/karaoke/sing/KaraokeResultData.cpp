/*
 * Turns server answers into the data that the result screens use, and that data into a line about
 * the high score. Both kinds of ranking row pass through one template, so their fields stay alike.
 * An absent answer becomes a plain song result without rating, for which GetRankInfoText gives an
 * empty text.
 */
#include "app/karaoke/sing/KaraokeResultData.h"

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/karaoke/KaraokeTexts.h"
#include "engine/record/Number.h"

namespace Zorvan {

namespace {

// Works for any row type with these field names; `isMe` is passed in because the rows of a fetched
// ranking are converted without such a mark.
template <class TRow>
KaraokeResultRankingAroundData ToRankingRow(const TRow& row, bool isMe) {
  return {.Score = row.Score,
          .Rank = row.Rank,
          .MasterKaraokeSongId = row.MasterKaraokeSongId,
          .IsMe = isMe,
          .CharacterId = row.CharacterId,
          .CharacterName = row.CharacterName,
          .IconPath = row.IconPath,
          .KaraokeArchiveRecordId = row.KaraokeArchiveRecordId};
}

}  // namespace

KaraokeResultData ToKaraokeResultData(const KaraokeSongSaveResultResponseResult* result) {
  KaraokeResultData data{.Type = KaraokeResultType::Song};
  if (!result) return data;
  data.EnableRating = result->EnableRating;
  data.PreviousHighScore = result->PreviousHighScore;
  data.UpdateHighScore = result->UpdateHighScore;
  data.MasterKaraokeRankingId = result->MasterKaraokeRankingId.value_or(0);
  for (const auto& row : result->RankingAround)
    data.RankingAround.push_back(ToKaraokeResultRankingAroundData(row));
  return data;
}

KaraokeResultRankingAroundData ToKaraokeResultRankingAroundData(
    const KaraokeSongSaveResultResponseResultRankingAround& row) {
  return ToRankingRow(row, row.IsMe);
}

KaraokeResultRankingAroundData ToKaraokeResultRankingAroundData(
    const KaraokeRankingGetResponseRanking& row) {
  return ToRankingRow(row, false);
}

std::string GetRankInfoText(const KaraokeResultData& data) {
  if (!data.EnableRating || !(data.UpdateHighScore || data.PreviousHighScore)) return "";
  // The optionals are tested for presence, not value, so a score of 0 still counts. With 80.5
  // before and 91.25 now, both appear in the text, the old one first; with just one of them, the
  // plain high score text shows that one.
  if (data.UpdateHighScore && data.PreviousHighScore)
    return Texts::KaraokeNewHighScoreText(
        {ShortestText(*data.PreviousHighScore), ShortestText(*data.UpdateHighScore)});
  return Texts::KaraokeHighScoreText(
      {ShortestText(*(data.UpdateHighScore ? data.UpdateHighScore : data.PreviousHighScore))});
}

}  // namespace Zorvan
