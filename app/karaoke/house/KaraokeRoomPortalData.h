#pragma once

#include "app/world/portals/area/AreaPortalData.h"

namespace Zorvan {

struct MasterKaraokeRoom;

// The door of a karaoke room: shut outside its hours and while it is full.
class KaraokeRoomPortalData : public AreaPortalData {
 public:
  KaraokeRoomPortalData(const Zorvan::MasterAreaPortal* portal, const MasterArea* destination,
                        const MasterKaraokeRoom& room)
      : AreaPortalData(portal, destination, nullptr), _masterKaraokeRoom(room) {}

  std::int32_t KaraokeRoomId() const;

  std::string PortalLabel() const override;
  void OnPlaced(AreaPortalController& door) override;

 protected:
  PortalState CalculatePortalState() override;

 private:
  const MasterKaraokeRoom& _masterKaraokeRoom;
};

}  // namespace Zorvan
