#pragma once

#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareCardController : public MasterController<MasterShareCard> {
 public:
  using MasterController::MasterController;
};

// The report that the user makes of a card lies in the app's data.
struct MasterShareCardExtensions {
  static std::string GetLocalSaveDataPath(const MasterShareCard& card);
  static std::string GetLocalSaveImagePath(const MasterShareCard& card);
  // Of all cards.
  static void DeleteLocalSaves();
};

}  // namespace Zorvan
