/*
 * Fills a panel with the singer and the song of one reservation and slides it in and out
 * vertically. Setup can be called again for the next reservation; name and icon follow their
 * streams until then. A click on the button is passed on as a stream.
 */
#include "app/karaoke/roomview/KaraokeSongSwitchPanel.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void KaraokeSongSwitchPanel::OnCreate() {
  auto* sheet = RectTransform::Of(_slideAnimation->Owner());
  const Vector2 place = sheet->AnchoredPosition();
  // The hidden height doesn't build on the shown one: a sheet 200 high waits at Y 240, wherever
  // its place is.
  _slideAnimation->Initialize(place, {place.X, sheet->Height() + 40});
  _button->OnClick.AddListener([this] { _onClick.Publish(); });
}

void KaraokeSongSwitchPanel::Setup(const ReservationInfo& reservation) {
  // First, or a late name or icon of the last reservation would overwrite the new one.
  _disposable.Clear();
  const MasterKaraokeSong* song = GetSongData(reservation);
  // A reservation whose song isn't found leaves the line empty.
  _songInfo->SetPlainText(song ? song->Title.Str() + "/" + song->Singer.Str() : "");
  reservation.CharacterName->Subscribe(
      _disposable, [this](const std::string& name) { _userName->SetPlainText(name); });
  reservation.UserIconUrl->Subscribe(_disposable, [this](const std::string& url) {
    PictureSlot::Show(_userIcon, PictureSource::UserIcon(url));
  });
  const bool isMine = IsMyReservation(reservation);
  _headingText->SetText(isMine ? Texts::KaraokeYourTurnText() : Texts::KaraokeNextSongText());
  _bgSelf->SetActive(isMine);
  _bgOthers->SetActive(!isMine);
}

Task<> KaraokeSongSwitchPanel::ShowInternalAsync(CancelToken token) {
  PlaySe(Se::MenuOpen);
  return _slideAnimation->SlideInAsync(token);
}

Task<> KaraokeSongSwitchPanel::HideInternalAsync(CancelToken token) {
  PlaySe(Se::MenuClose);
  return _slideAnimation->SlideOutAsync(token);
}

Task<> KaraokeSongSwitchPanel::ButtonSelectHideInternalAsync(CancelToken token) {
  return HideInternalAsync(token);
}

}  // namespace Zorvan
