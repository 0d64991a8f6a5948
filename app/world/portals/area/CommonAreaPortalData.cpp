/*
 * Decides whether an ordinary door is there and whether it leads on. The constructor adds a ticket
 * check for ticket portals alone, IsVisible combines that check with the row's term, and the state
 * follows from whether a warp target could be built for the row's spawn point.
 */
#include "app/world/portals/area/CommonAreaPortalData.h"

#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {
CharacterItemInventory& Inventory() {
  return SignedIn::Character().ItemInventory;
}
}  // namespace

CommonAreaPortalData::TicketChecker::TicketChecker(std::int32_t itemId)
    : _hasTicket(Inventory().HaveItem(itemId)) {
  // Returning before the subscription is what fixes the answer at true; otherwise each inventory
  // update sets it anew, to true or back to false.
  if (_hasTicket) return;
  _disposable = Inventory().InventoryUpdatedObservable().Subscribe(
      [this, itemId] { _hasTicket = Inventory().HaveItem(itemId); });
}

CommonAreaPortalData::CommonAreaPortalData(const Zorvan::MasterAreaPortal* portal,
                                           const MasterArea* destination,
                                           const Zorvan::MasterExclusiveLoading* exclusiveLoading)
    : AreaPortalData(portal, destination, exclusiveLoading) {
  if (portal->PortalType == EnumAreaPortalType::TICKET_PORTAL)
    _ticketChecker.emplace(portal->Param1);
}

bool CommonAreaPortalData::IsVisible() const {
  return (!_ticketChecker || _ticketChecker->HasTicket()) && AreaPortalData::IsVisible();
}

std::string CommonAreaPortalData::PortalLabel() const {
  return MasterAreaPortalExtensions::LocalizedDestinationAreaName(*MasterAreaPortal).Str();
}

AreaPortalData::PortalState CommonAreaPortalData::CalculatePortalState() {
  // SetTarget has to come first, because the state is then read from CanBeginWarp.
  SetTarget(WarpParamsBuilder::TryBuildWarpParam(MasterAreaPortal->SpawnPointId));
  return CanBeginWarp ? PortalState::Open : PortalState::Close;
}

}  // namespace Zorvan
