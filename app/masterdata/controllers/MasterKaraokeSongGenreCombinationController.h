/*
 * Lists the filter ids that make up a genre combination group.
 */
#pragma once

#include <vector>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeSongGenreCombinationController
    : public MasterController<MasterKaraokeSongGenreCombination> {
 public:
  using MasterController::MasterController;

  // The genres of the songs that name the group.
  std::vector<int32_t> GetFilterIds(int32_t groupId) const {
    // ToList copies them, so the result does not depend on the table.
    return Data()
        .Where(&MasterKaraokeSongGenreCombination::GroupId, groupId)
        .Select([](const auto* row) { return row->KaraokeFilterId; })
        .ToList();
  }
};

}  // namespace Zorvan
