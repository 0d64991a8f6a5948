/*
 * Gives typed access to the default wordings of text emotes, with no queries beyond the base
 * controller's.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterTextEmoteDefaultWordingController
    : public MasterController<MasterTextEmoteDefaultWording> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
