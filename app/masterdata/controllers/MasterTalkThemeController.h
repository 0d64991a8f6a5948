#pragma once

#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/TalkThemeTables.h"

namespace Zorvan {

class MasterTalkThemeController : public MasterController<MasterTalkTheme> {
 public:
  using MasterController::MasterController;

  // Whatever their terms.
  Rows<const MasterTalkTheme*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterTalkTheme::AreaId, areaId);
  }
};

struct MasterTalkThemeExtensions : Placement {
  static const MasterTalkThemeGroup* TalkThemeGroups(const MasterTalkTheme& theme);
  // What the roulette can stop on, in its order.
  static std::vector<std::string> TalkThemeTexts(const MasterTalkTheme& theme);
};

}  // namespace Zorvan
