/*
 * Finds the added emote tabs, one by its id or all of a type.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

// The types of added tabs.
struct EmoteAddCategory {
  // Unscoped, so that the values pass straight into GetEmoteAddCategoryDataList as integers.
  enum : std::int32_t { eLimitedTime = 1, eArea = 2 };
};

class MasterEmoteAddCategoryController : public MasterController<MasterEmoteAddCategory> {
 public:
  using MasterController::MasterController;

  // Takes the id of the row, not its type; null when there is no such row.
  const MasterEmoteAddCategory* GetEmoteAddCategoryDataId(std::int32_t id) const {
    return GetRecordById(id);
  }
  Rows<const MasterEmoteAddCategory*> GetEmoteAddCategoryDataList(std::int32_t category) const {
    return Data().Where(&MasterEmoteAddCategory::Type, category);
  }
};

}  // namespace Zorvan
