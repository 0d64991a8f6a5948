/*
 * Turns the room's queue into rows. The reservations carry character ids, so the profiles are
 * requested first, and names and icons are written back into the reservations as well as into the
 * rows. The rows are kept apart from the list, so that a queue that arrives while the view is
 * inactive is shown once it is enabled.
 */
#include "app/karaoke/catalogue/KaraokeReservationListView.h"

#include <algorithm>

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/ui/lists/ListNotice.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void KaraokeReservationListView::SetReservationInfo(std::vector<ReservationInfo> reservations) {
  // All loads share _latest, so that a newer queue takes the place of one that is still loading.
  LoadAsync(std::move(reservations), Restart(_latest, {LifeToken()})).Forget();
}

Task<> KaraokeReservationListView::LoadAsync(std::vector<ReservationInfo> reservations,
                                             CancelToken token) {
  std::vector<KaraokeReservationLScrollData> rows;
  // An empty queue needs neither the wait nor a request and goes straight to clearing the rows.
  if (!reservations.empty()) {
    // Several changes of the queue often come together.
    co_await Frames(2, token);
    std::vector<String> singers;
    // Somebody with several reservations is asked for once.
    for (const ReservationInfo& one : reservations) {
      const String singer = one.CharacterId;
      if (std::ranges::find(singers, singer) == singers.end()) singers.push_back(singer);
    }
    const auto profiles = co_await NetworkClientCharacter::Current().RequestCharacterGetProfile(
        singers, RequestLevel::Silent, token);
    for (const ReservationInfo& one : reservations) {
      const MasterKaraokeSong* song = GetSongData(one);
      const auto profile = std::ranges::find(profiles, String(one.CharacterId),
                                             &CharacterGetProfileList::CharacterId);
      // An entry without a known song or profile is left out.
      if (!song || profile == profiles.end()) continue;
      // Set before the row is made, as the row reads its name and icon from here.
      one.CharacterName->Set(profile->CharacterPublicProfile->CharacterName.Str());
      one.UserIconUrl->Set(profile->CharacterPublicProfile->IconPath.Str());
      // Counted from the rows so far, so the ranks have no gaps: if the second of three entries is
      // left out, the third gets rank 2.
      rows.push_back({.Rank = static_cast<int>(rows.size()) + 1,
                      .UserIconUrl = one.UserIconUrl->Value(),
                      .UserName = one.CharacterName->Value(),
                      .KaraokeSong = song,
                      .IsArchive = one.Type == ReservationType::Archived,
                      .IsOwn = IsMyReservation(one)});
    }
  }
  _rows = std::move(rows);
  if (IsActiveAndEnabled()) ShowRows();
}

void KaraokeReservationListView::ShowRows() {
  _reservationInfoText->SetActive(!_rows.empty());
  _reservationInfoText->SetText(
      Texts::KaraokeReservedCountText({static_cast<std::int32_t>(_rows.size())}));
  _scroll->Refill(_rows);
  ListNotice::Show(_scroll->Owner(), _rows.empty() ? ListState::Empty : ListState::Filled,
                   {Texts::KaraokeNoReservationText, "music"});
}

}  // namespace Zorvan
