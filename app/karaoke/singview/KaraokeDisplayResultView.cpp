/*
 * Fills the page with singer and song, and then with either a counting score or a notice that
 * there is none. SetResultInfo belongs before ShowAsync, which sets only what concerns the score.
 */
#include "app/karaoke/singview/KaraokeDisplayResultView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeDisplayResultView::SetResultInfo(const ReservationInfo& reservation) {
  const MasterKaraokeSong* song = GetSongData(reservation);
  _songInfo->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  // Otherwise a late name of the former singer would overwrite this one.
  _singer.Clear();
  reservation.CharacterName->Subscribe(
      _singer, [this](const std::string& name) { _nextUserNameLbl->SetPlainText(name); });
  reservation.UserIconUrl->Subscribe(_singer, [this](const std::string& url) {
    PictureSlot::Show(_nextUserIcon, PictureSource::UserIcon(url));
  });
}

Task<> KaraokeDisplayResultView::ShowAsync(float score, const KaraokeResultData& result) {
  _highScoreMessageParent->SetActive(result.EnableRating);
  _rankInfoText->SetText(GetRankInfoText(result));
  _largeScoreView->SetActive(result.EnableRating);
  _scoreErrorView->SetActive(!result.EnableRating);
  _scoreErrorText->SetText(Texts::KaraokeNoScoreText());
  // Without a rating there is nothing to wait for, and the task ends at once.
  if (result.EnableRating) co_await _largeScoreView->SetNumberAsync(score);
}

}  // namespace Zorvan
