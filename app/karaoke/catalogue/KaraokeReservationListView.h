#pragma once

#include "app/karaoke/catalogue/KaraokeReservationListItem.h"
#include "app/karaoke/rooms/ReservationInfo.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

// The whole queue of a karaoke room. It also finds out the names and icons of those who sing, for
// all who show a reservation.
class KaraokeReservationListView : public Component {
 public:
  // As the room's manager publishes them, in the order of the queue.
  void SetReservationInfo(std::vector<ReservationInfo> reservations);

 protected:
  void OnEnabled() override { ShowRows(); }
  void OnDestroyed() override { _latest.Cancel(); }

 private:
  Task<> LoadAsync(std::vector<ReservationInfo> reservations, CancelToken token);
  void ShowRows();

  std::vector<KaraokeReservationLScrollData> _rows;
  CancelSource _latest;

  ELEMENT(Text, _reservationInfoText);
  ELEMENT(LoopList<KaraokeReservationListItem>, _scroll);
};

}  // namespace Zorvan
