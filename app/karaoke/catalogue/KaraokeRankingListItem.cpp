/*
 * Fills a row of a ranking with the place, the singer, the score and the song.
 */
#include "app/karaoke/catalogue/KaraokeRankingListItem.h"

#include "app/karaoke/catalogue/KaraokePlace.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeRankingListItem::OnUpdateItemData(const KaraokeRankingScrollData& row) {
  KaraokePlace::Show(row.Rank, _crownIconImage, _rankText);
  // Not every template marks the user's own row.
  if (_ownGround) _ownGround->SetActive(row.IsMe);
  _userNameText->SetPlainText(row.UserName);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.UserIconUrl));
  _scoreText->SetText(KaraokePlace::ScoreText(row.Score));
  // The song is used unchecked, so a row without one must not get into the list.
  _songNameText->SetPlainText(row.KaraokeSong->Title.Str());
  _artistNameText->SetPlainText(row.KaraokeSong->Singer.Str());
}

}  // namespace Zorvan
