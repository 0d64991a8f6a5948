#pragma once

namespace Zorvan {

// The volume of the device's media stream, in steps.
struct DeviceVolume {
  // Off: the device does not tell its steps, only whether it is muted.
  bool HasSteps = true;
  int Step = 10;
  int MaxStep = 15;
  bool IsOutputMuted = false;
  // How often a change has brought up the system's volume panel.
  int PanelsShown = 0;
};

}  // namespace Zorvan
