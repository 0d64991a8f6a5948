/*
 * Gives the karaoke terminals their controller, and turns a terminal's row into a position and a
 * rotation in the world.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeTerminalController : public MasterController<MasterKaraokeTerminal> {
 public:
  using MasterController::MasterController;
};

struct MasterKaraokeTerminalExtensions {
  static Vector3 WorldPosition(const MasterKaraokeTerminal& terminal) {
    return Placement::Position(terminal);
  }
  static Quaternion WorldRotation(const MasterKaraokeTerminal& terminal) {
    // Each absent angle counts as 0, so a row without any is left unturned.
    return Placement::Turn(terminal.RotationX.value_or(0), terminal.RotationY.value_or(0),
                           terminal.RotationZ.value_or(0));
  }
};

}  // namespace Zorvan
