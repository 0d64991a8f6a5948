/*
 * Finds an in-game parameter row by its text key.
 */
#pragma once

#include <string_view>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

class MasterHalloween2023IngameParameterController
    : public MasterController<MasterHalloween2023IngameParameter> {
 public:
  using MasterController::MasterController;

  const MasterHalloween2023IngameParameter* GetValue(std::string_view key) const {
    // Compares views, so a literal works as the key; the first row wins, and an unknown key gives
    // null.
    return Data().FirstOrNone([key](const auto* row) { return row->Key.View() == key; });
  }
};

}  // namespace Zorvan
