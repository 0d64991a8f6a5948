/*
 * Turns the answers of the karaoke service into the rows that lists, carousel and search show.
 * Each loader first checks that a ranking is open, then sends its request and passes the answer
 * through ToArchiveRows. That joins each record with its song from the master data and lets the
 * CountArchive overload for the record's type fill in the numbers. Search results take the same
 * path without the check, through Of.
 */
#include "app/karaoke/archivelists/KaraokeArchiveRows.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/NumberExtensions.h"

namespace Zorvan {

namespace {

// The only overload that sets Scale; CountText needs it for scores. The others leave it at 0.
void CountArchive(KaraokeArchiveListDialogListData& row, const KaraokeArchiveRankingItem& place) {
  row.Rank = place.Rank;
  row.Count = place.Value;
  row.Scale = place.Scale;
}
void CountArchive(KaraokeArchiveListDialogListData& row,
                  const KaraokeArchiveRankingLikeResponseRanking& place) {
  row.Rank = place.Rank;
  row.Count = place.LikeCount;
}
void CountArchive(KaraokeArchiveListDialogListData& row,
                  const KaraokeArchiveRankingViewResponseRanking& place) {
  row.Rank = place.Rank;
  row.Count = place.ViewCount;
}
// Rank is left at 0, by which the list item knows a row without a place.
void CountArchive(KaraokeArchiveListDialogListData& row,
                  const KaraokeArchiveSearchResponseResult& found) {
  row.Count = found.ViewCount;
}

// Works for each answer type whose records share these id and name fields and have a CountArchive
// overload. The order of the answer is kept.
template <class TAnswer>
KaraokeArchiveRows::Rows ToArchiveRows(const TAnswer& answer, KaraokeSongListViewType viewType) {
  KaraokeArchiveRows::Rows rows;
  for (const auto& archive : answer) {
    const auto* song =
        MasterDataManager::Current().KaraokeSong->GetRecordById(archive.MasterKaraokeSongId);
    // Ranks are not closed up after a skip: if the song of place 2 is missing, the rows show 1 and
    // 3.
    if (!song) continue;
    KaraokeArchiveListDialogListData row{
        .UserId = archive.UserId.Str(),
        .CharacterId = archive.CharacterId.Str(),
        .CharacterName = archive.CharacterName.Str(),
        .IconPath = archive.IconPath.Str(),
        .ViewType = viewType,
        .KaraokeSong = song,
        .KaraokeArchiveRecordId = archive.KaraokeArchiveRecordId.Str()};
    // Overload resolution on the record's type picks the numbers here, so a new kind of answer
    // needs its own CountArchive.
    CountArchive(row, archive);
    rows.push_back(std::move(row));
  }
  return rows;
}

bool IsRankingOpen() {
  return MasterDataManager::Current().KaraokeRanking->TryGetOpeningRanking() != nullptr;
}

// A missing type, or a value that the switch does not list, becomes None.
KaraokeSongListViewType ViewTypeOf(std::optional<EnumKaraokeArchiveRankingType> ranking) {
  if (!ranking) return KaraokeSongListViewType::None;
  switch (*ranking) {
    case EnumKaraokeArchiveRankingType::SCORE:
      return KaraokeSongListViewType::Score;
    case EnumKaraokeArchiveRankingType::VIEW:
      return KaraokeSongListViewType::View;
    case EnumKaraokeArchiveRankingType::FAVORITE:
      return KaraokeSongListViewType::Favorite;
  }
  return KaraokeSongListViewType::None;
}

// LoadRankingAsync calls this for Score, View and Favorite alone, so the fallback to SCORE stands
// for Score there.
EnumKaraokeArchiveRankingType RankingOf(KaraokeSongListViewType viewType) {
  if (viewType == KaraokeSongListViewType::View) return EnumKaraokeArchiveRankingType::VIEW;
  return viewType == KaraokeSongListViewType::Favorite ? EnumKaraokeArchiveRankingType::FAVORITE
                                                       : EnumKaraokeArchiveRankingType::SCORE;
}

}  // namespace

// A score is Count divided by Scale with three decimals: 95123 with scale 1000 gives 95.123. A
// scale of 0 or less counts as 1, which avoids dividing by zero.
std::string KaraokeArchiveListDialogListData::CountText() const {
  if (ViewType != KaraokeSongListViewType::Score) return NumberExtensions::CalcNumText(Count);
  return StringExtensions::Format(
      "{0:F3}", {static_cast<float>(Count) / static_cast<float>(std::max(Scale, 1))});
}

KaraokeArchiveRows::Rows KaraokeArchiveRows::Of(
    const List<KaraokeArchiveSearchResponseResult>& found) {
  return ToArchiveRows(found, KaraokeSongListViewType::None);
}

// Without an open ranking it returns no rows and sends no request. Views can come from two
// requests: ViewCount asks the view ranking, while View asks the general one with the type VIEW.
// The viewType given is also written into each row, where it later selects icon and number format.
Task<KaraokeArchiveRows::Rows> KaraokeArchiveRows::LoadRankingAsync(
    KaraokeSongListViewType viewType, int limit, CancelToken token) {
  if (!IsRankingOpen()) co_return Rows();
  NetworkClientKaraoke& network = NetworkClientKaraoke::Current();
  switch (viewType) {
    case KaraokeSongListViewType::ViewCount: {
      const auto answer = co_await network.GetKaraokeArchiveRankingViewAsync(limit, token);
      co_return ToArchiveRows(answer.Ranking, viewType);
    }
    case KaraokeSongListViewType::HighlyRated: {
      const auto answer = co_await network.GetKaraokeArchiveRankingLikeAsync(limit, token);
      co_return ToArchiveRows(answer.Ranking, viewType);
    }
    case KaraokeSongListViewType::Score:
    case KaraokeSongListViewType::View:
    case KaraokeSongListViewType::Favorite: {
      const auto answer =
          co_await network.GetKaraokeArchiveRankingAsync(RankingOf(viewType), limit, token);
      co_return ToArchiveRows(answer.Ranking, viewType);
    }
    // None and any other type without a request give an empty list, not an error.
    default:
      co_return Rows();
  }
}

Task<KaraokeArchiveRows::Rows> KaraokeArchiveRows::LoadLeadersAsync(CancelToken token) {
  if (!IsRankingOpen()) co_return Rows();
  // A limit of 1 asks for just the first place of each ranking.
  const auto answer =
      co_await NetworkClientKaraoke::Current().GetAllKaraokeArchiveRankingAsync(1, token);
  Rows leaders;
  for (const KaraokeArchiveRankingGetAllResponseRankings& ranking : answer.Rankings) {
    const auto viewType = ViewTypeOf(ranking.Type);
    const Rows first = ToArchiveRows(ranking.Ranking, viewType);
    // One row for each ranking in the answer, even an empty one. The placeholder carries the
    // ViewType alone, so its cell can still show the right banner. A leader whose song is missing
    // was dropped by ToArchiveRows and ends up as a placeholder as well.
    leaders.push_back(first.empty() ? KaraokeArchiveListDialogListData{.ViewType = viewType}
                                    : first.front());
  }
  co_return leaders;
}

}  // namespace Zorvan
