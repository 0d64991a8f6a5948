#pragma once

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcOmikujiRateController : public MasterController<MasterNpcOmikujiRate> {
 public:
  using MasterController::MasterController;
};

struct MasterNpcOmikujiRateExtensions {
  static const String& LocalizedName(const MasterNpcOmikujiRate& result) {
    return Localized(result.Name, result.NameEn);
  }
  static const String& LocalizedDescription(const MasterNpcOmikujiRate& result) {
    return Localized(result.Description, result.DescriptionEn);
  }
};

}  // namespace Zorvan
