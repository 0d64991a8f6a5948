/*
 * Holds the exchanges, with helpers that give an exchange its name by language and its lineups.
 * The lineups sit in a table of their own and are looked up on each call.
 */
#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

class MasterExchangeController : public MasterController<MasterExchange> {
 public:
  using MasterController::MasterController;
};

struct MasterExchangeExtensions {
  // What this counter offers.
  static Rows<const MasterExchangeLineup*> Lineups(const MasterExchange& exchange);
  static const String& LocalizedName(const MasterExchange& exchange) {
    return Localized(exchange.Name, exchange.NameEn);
  }
};

}  // namespace Zorvan
