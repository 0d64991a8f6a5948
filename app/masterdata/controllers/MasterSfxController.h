/*
 * Opens the table of Sfx sounds by key and asks for their assets at initialization.
 */
#pragma once

#include "app/masterdata/controllers/MasterSoundController.h"

namespace Zorvan {

class MasterSfxController : public MasterSoundController<MasterSfx> {
 public:
  using MasterSoundController::MasterSoundController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
