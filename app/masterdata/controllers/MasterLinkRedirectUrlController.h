/*
 * Declares the lookup of link redirects by text key, beside the lookups that the base gives.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

class MasterLinkRedirectUrlController : public MasterController<MasterLinkRedirectUrl> {
 public:
  using MasterController::MasterController;

  const MasterLinkRedirectUrl* TryGetRecordByKey(const String& key) const;
};

}  // namespace Zorvan
