/*
 * Shows the score of a finished song and the ranking around it, and shares the result on request.
 * SetResultInfo gives the song and ShowAsync the score; both leave fields behind from which
 * ShareAsync later fills a KaraokeResultShareController. A result that arrives while the view is
 * inactive is kept in _lastResult, and OnEnabled builds its ranking.
 */
#include "app/karaoke/singview/KaraokeResultView.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/singview/KaraokeResultShareController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterKaraokeRankingController.h"
#include "app/masterdata/controllers/MasterKaraokeSongController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

void KaraokeResultView::Init() {
  LocalizedText::Show(_noScoreText, Texts::KaraokeNoScoreText);
  LocalizedText::Show(_shareButton->Label(), Texts::KaraokeShareResultText);
  _shareButton->AddClickWithAnimation([this] { ShareAsync().Forget(); }, Se::Ok);
}

// The song is kept as a pointer and has to outlive its use here. With none the line is empty and
// ShareAsync does nothing.
void KaraokeResultView::SetResultInfo(const MasterKaraokeSong* song, bool isSingerFirst) {
  _currentKaraokeSong = song;
  const std::string title = song ? song->Title.Str() : "", singer = song ? song->Singer.Str() : "";
  _songInfoText->SetPlainText(!song           ? ""
                              : isSingerFirst ? singer + "/" + title
                                              : title + "/" + singer);
}

Task<> KaraokeResultView::ShowAsync(float score, KaraokeResultData result, bool isActive) {
  // Hidden while the score counts up, and brought back at the end only if SetActivateShareButton
  // allowed it.
  _shareButton->SetActive(false);
  _currentScore = score;
  _previousHighScore = result.PreviousHighScore;
  _enableRating = result.EnableRating;
  const auto top =
      std::ranges::find(result.RankingAround, 1, &KaraokeResultRankingAroundData::Rank);
  // Copied, because the result ends with this task while HasFirstPlace asks later. It is none if
  // rank 1 is not among the places around the singer.
  _topRankData = top == result.RankingAround.end() ? std::nullopt : std::optional(*top);
  // A result still waiting from an earlier song must not replace this one when the view is next
  // enabled.
  _lastResult.reset();
  if (isActive) {
    UpdateRankingView(result);
  } else {
    _lastResult = result;
  }
  _karaokeScoreView->SetActive(_enableRating);
  _highScoreMessageParent->SetActive(_enableRating);
  _noScoreView->SetActive(!_enableRating);
  // It stands in no ranking.
  _rankingPanel->SetActive(_enableRating);
  if (_enableRating) co_await _karaokeScoreView->SetNumberAsync(score);
  _shareButton->SetActive(_isActiveSnsShareButton);
  ShowOwnPlace();
}

void KaraokeResultView::OnEnabled() {
  // Taken out as it is read, so enabling the view again does not build the same ranking twice.
  if (const auto waiting = std::exchange(_lastResult, std::nullopt)) UpdateRankingView(*waiting);
}

void KaraokeResultView::UpdateRankingView(const KaraokeResultData& result) {
  const MasterDataManager& master = MasterDataManager::Current();
  std::vector<KaraokeRankingScrollData> rows;
  for (const KaraokeResultRankingAroundData& place : result.RankingAround) {
    const MasterKaraokeSong* song = master.KaraokeSong->TryGetRecordById(place.MasterKaraokeSongId);
    // A place whose song is not in the master data is left out. The others keep their own ranks,
    // so the list may have gaps.
    if (!song) continue;
    rows.push_back({.Rank = place.Rank,
                    .UserIconUrl = place.IconPath,
                    .UserName = place.CharacterName,
                    .Score = place.Score,
                    .KaraokeSong = song,
                    .IsMe = place.IsMe});
  }
  const MasterKaraokeRanking* ranking =
      master.KaraokeRanking->TryGetRecordById(result.MasterKaraokeRankingId);
  // An unknown ranking still shows its rows, only without a period.
  _rankingListView->Show(std::move(rows),
                         ranking ? KaraokeRankingListView::PeriodText(*ranking) : "");
  _highScoreMessageParent->SetActive(result.EnableRating);
  _highScoreText->SetText(GetRankInfoText(result));
  ShowOwnPlace();
}

// What stands around the ranking comes and goes, and leaves it less room.
void KaraokeResultView::ShowOwnPlace() {
  // The layout has to be settled first, or the list would look for the singer's row by the size it
  // had before.
  LayoutPass::Run(RectTransform::Of(Owner()));
  _rankingListView->ShowOwnPlace();
}

// Being at the top is not enough, since that place may come from an earlier try or another song.
// If the singer's best is 95 and this song brought 90, the scores differ and the answer is no.
bool KaraokeResultView::HasFirstPlace() const {
  return _topRankData && _topRankData->IsMe && _currentKaraokeSong &&
         _topRankData->MasterKaraokeSongId == _currentKaraokeSong->Id &&
         _topRankData->Score == _currentScore;
}

Task<> KaraokeResultView::ShareAsync() {
  if (!_currentKaraokeSong) co_return;
  // Keeps a second card from being made while the first is still being shared. The guard below
  // frees the button on every way out.
  _shareButton->SetInteractable(false);
  const AtEnd done([this] {
    if (!IsDestroyed()) _shareButton->SetInteractable(true);
  });
  KaraokeResultShareController* card = KaraokeResultShareController::Create();
  // The card belongs to this task and is destroyed at its end, also after a failure. The Ref tells
  // whether it has already gone by then.
  const AtEnd removed([object = Ref<SceneObject>(card->Owner())] {
    if (object) Destroy(object.Get());
  });
  // The values are gathered before the first wait, so a ShowAsync that comes during the sharing
  // does not change the card.
  co_await card->InitAsync({.UserName = SignedIn::Character().Name.Value(),
                            .Score = _currentScore,
                            .PreHighScore = _previousHighScore,
                            .SongTitle = _currentKaraokeSong->Title,
                            .SingerName = _currentKaraokeSong->Singer,
                            .UserIcon = PictureSource::Character(SignedIn::Character().ID),
                            .EnableRating = _enableRating,
                            .GetRank1 = HasFirstPlace()});
  co_await card->ShareSnsAsync();
}

}  // namespace Zorvan
