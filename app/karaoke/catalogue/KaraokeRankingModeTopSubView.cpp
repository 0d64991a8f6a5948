/*
 * Puts the leaders of the open ranking on top of the common song search; tapping one leads to the
 * song that was sung. Each showing asks the server anew and turns its places into rows, with the
 * songs looked up in master data.
 */
#include "app/karaoke/catalogue/KaraokeRankingModeTopSubView.h"

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

void KaraokeRankingModeTopSubView::OnCreate() {
  KaraokeSearchSongSubViewBase::OnCreate();
  LocalizedText::Show(_rankingCaption, Texts::KaraokeRankingTitleText);
  _karaokeRankingList->OnSelect().Subscribe(
      this, [this](const auto& row) { ShowSongInfo(*row.KaraokeSong); });
}

Task<> KaraokeRankingModeTopSubView::OnShowAsync(Param viewParam) {
  co_await KaraokeSearchSongSubViewBase::OnShowAsync(std::move(viewParam));
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterKaraokeRanking* ranking = master.KaraokeRanking->TryGetOpeningRanking();
  // With no ranking open there is nothing to ask for; the empty list replaces what an earlier
  // showing has left.
  if (!ranking) {
    _karaokeRankingList->Show({}, "");
    co_return;
  }
  // Of all songs.
  const auto answer = co_await NetworkClientKaraoke::Current().GetKaraokeRankingAsync(
      ranking->Id, 0, ranking->RankingBorder, LifeToken());
  std::vector<KaraokeRankingScrollData> rows;
  for (const KaraokeRankingGetResponseRanking& place : answer.Ranking) {
    const auto* song = master.KaraokeSong->GetRecordById(place.MasterKaraokeSongId);
    // The row needs a song, so a place whose song is not in master data is left out. The ranks are
    // the server's: without the second of three places, 1 and 3 remain.
    if (!song) continue;
    rows.push_back({.Rank = place.Rank,
                    .UserIconUrl = place.IconPath.Str(),
                    .UserName = place.CharacterName.Str(),
                    .Score = place.Score,
                    .KaraokeSong = song,
                    .IsMe = place.CharacterId == SignedIn::Character().ID});
  }
  _karaokeRankingList->Show(std::move(rows), KaraokeRankingListView::PeriodText(*ranking));
}

}  // namespace Zorvan
