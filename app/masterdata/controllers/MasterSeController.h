/*
 * Opens the table of Se sounds by key and asks for their assets at initialization.
 */
#pragma once

#include "app/masterdata/controllers/MasterSoundController.h"

namespace Zorvan {

class MasterSeController : public MasterSoundController<MasterSe> {
 public:
  using MasterSoundController::MasterSoundController;

  // Covers the whole table, not one area.
  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};
using MasterSeExtensions = MasterSoundExtensions;

}  // namespace Zorvan
