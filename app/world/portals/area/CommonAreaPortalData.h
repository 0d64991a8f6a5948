#pragma once

#include "app/world/portals/area/AreaPortalData.h"

namespace Zorvan {

// Every door but those of karaoke rooms. One that needs a ticket is not there without it.
class CommonAreaPortalData : public AreaPortalData {
 public:
  CommonAreaPortalData(const Zorvan::MasterAreaPortal* portal, const MasterArea* destination,
                       const Zorvan::MasterExclusiveLoading* exclusiveLoading);

  bool IsVisible() const override;
  std::string PortalLabel() const override;

 protected:
  PortalState CalculatePortalState() override;

 private:
  // A ticket that is there from the start counts for the whole visit, also when it is used up.
  class TicketChecker {
   public:
    explicit TicketChecker(std::int32_t itemId);
    ~TicketChecker() { _disposable.Dispose(); }
    TicketChecker(const TicketChecker&) = delete;

    bool HasTicket() const { return _hasTicket; }

   private:
    bool _hasTicket;
    Subscription _disposable;
  };

  std::optional<TicketChecker> _ticketChecker;
};

}  // namespace Zorvan
