/*
 * Shows an entry of the queue with its singer, its song and the marks that apply. The captions of
 * the marks are set once; a new row only switches the marks on and off.
 */
#include "app/karaoke/catalogue/KaraokeReservationListItem.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeReservationListItem::OnCreate() {
  // The captions are optional elements, so a template may do without them.
  if (_playingText) LocalizedText::Show(_playingText, Texts::KaraokePlayingMarkText);
  if (_nextText) LocalizedText::Show(_nextText, Texts::KaraokeNextMarkText);
  if (_archiveText) LocalizedText::Show(_archiveText, Texts::KaraokeArchiveMarkText);
  if (_ownText) LocalizedText::Show(_ownText, Texts::KaraokeOwnMarkText);
}

void KaraokeReservationListItem::OnUpdateItemData(const KaraokeReservationLScrollData& row) {
  // The marks follow from the rank alone: 1 is playing, 2 is next, and from 3 on neither shows.
  _playingMarkObj->SetActive(row.Rank == 1);
  _nextMarkObj->SetActive(row.Rank == 2);
  _archiveMarkObject->SetActive(row.IsArchive);
  if (_ownMarkObject) _ownMarkObject->SetActive(row.IsOwn);
  _rankText->SetText(std::to_string(row.Rank));
  _userNameText->SetPlainText(row.UserName);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(row.UserIconUrl));
  _songNameText->SetPlainText(row.KaraokeSong->Title.Str());
  _artistNameText->SetPlainText(row.KaraokeSong->Singer.Str());
}

}  // namespace Zorvan
