/*
 * Shows the next song large and a short list of those behind it. An updated list is first reduced
 * to what can be shown; ShowReservations then fills the whole page whenever one of its singers'
 * names or icons is reported.
 */
#include "app/karaoke/singview/KaraokeDisplayReservationView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/catalogue/KaraokeSongCover.h"
#include "app/text/LocalizedText.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

void KaraokeDisplayReservationView::Init(Stream<Reservations>& onUpdatedReservationList) {
  LocalizedText::Show(_nextCaption, Texts::KaraokeUpNextText);
  LocalizedText::Show(_waitingCaption, Texts::KaraokeWaitingText);
  _items->Items.Template = "KaraokeDisplayReservationItem";
  _waiting->SetActive(false);
  onUpdatedReservationList.Subscribe(
      this, [this](const Reservations& reservations) { SetReservations(reservations); });
}

void KaraokeDisplayReservationView::SetReservations(const Reservations& reservations) {
  Reservations waiting;
  for (const ReservationInfo& one : reservations) {
    // Room for one more than RowCount: the next song and four rows. Of seven waiting, the first
    // five are kept. Songs without data are left out, which lets ShowReservations use the data
    // unchecked.
    if (waiting.size() <= RowCount && !IsPlaying(one) && GetSongData(one)) waiting.push_back(one);
  }
  // The page is on its way out, and stays as it was.
  if (waiting.empty()) return;
  // Has to be set before the subscriptions below, whose handler reads it. Clearing them lets go of
  // singers from the former list.
  _reservations = std::move(waiting);
  _singers.Clear();
  for (const ReservationInfo& one : _reservations) {
    one.CharacterName->Subscribe(_singers, [this] { ShowReservations(); });
    one.UserIconUrl->Subscribe(_singers, [this] { ShowReservations(); });
  }
}

void KaraokeDisplayReservationView::ShowReservations() {
  // Needs at least one reservation, which SetReservations ensures by keeping the former list when
  // nothing is left.
  const ReservationInfo& next = _reservations.front();
  const MasterKaraokeSong& song = *GetSongData(next);
  _nextSongNameLbl->SetPlainText(song.Title.Str());
  _nextArtistNameLbl->SetPlainText(song.Singer.Str());
  _nextUserNameLbl->SetPlainText(next.CharacterName->Value());
  PictureSlot::Show(_nextUserIcon, PictureSource::UserIcon(next.UserIconUrl->Value()));
  PictureSlot::Show(_nextCover, KaraokeSongCover(song));

  std::vector<KaraokeReservationLScrollData> rows;
  // The first one is shown above, so rows start at index 1, which is also their rank.
  for (std::size_t i = 1; i < _reservations.size(); ++i) {
    const ReservationInfo& one = _reservations[i];
    rows.push_back({.Rank = static_cast<int>(i),
                    .UserIconUrl = one.UserIconUrl->Value(),
                    .UserName = one.CharacterName->Value(),
                    .KaraokeSong = GetSongData(one)});
  }
  // Without rows the whole waiting part disappears, caption included.
  _waiting->SetActive(!rows.empty());
  _items->SetRows(std::move(rows));
}

}  // namespace Zorvan
