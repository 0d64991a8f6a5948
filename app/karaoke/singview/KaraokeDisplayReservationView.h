#pragma once

#include "app/karaoke/catalogue/KaraokeReservationListItem.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// The page of a room's screen between two songs: the next one, and those after it.
class KaraokeDisplayReservationView : public Component {
 public:
  using Reservations = NetworkKaraokeReservationSynchronizer::Reservations;
  static constexpr std::size_t RowCount = 4;

  void Init(Stream<Reservations>& onUpdatedReservationList);

 private:
  void SetReservations(const Reservations& reservations);
  void ShowReservations();

  Reservations _reservations;
  // Names and icons come later.
  SubscriptionBag _singers;

  ELEMENT(Text, _nextCaption);
  ELEMENT(Text, _nextSongNameLbl);
  ELEMENT(Text, _nextArtistNameLbl);
  ELEMENT(Text, _nextUserNameLbl);
  ELEMENT(RawImage, _nextUserIcon);
  ELEMENT(RawImage, _nextCover);
  ELEMENT(SceneObject, _waiting);
  ELEMENT(Text, _waitingCaption);
  ELEMENT(PlainList<KaraokeReservationListItem>, _items);
};

}  // namespace Zorvan
