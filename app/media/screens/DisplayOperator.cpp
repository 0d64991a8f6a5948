/*
 * Swaps what an operator shows: Display stops the old item before it starts the derived class's
 * load with a fresh token.
 */
#include "app/media/screens/DisplayOperator.h"

#include <utility>

#include "app/core/MainSystem.h"
#include "engine/core/Restart.h"

namespace Zorvan {

void DisplayOperator::Display(const MasterEventRoomDisplaySetting* record) {
  if (record && record == _record) return;
  Stop();
  _record = record;
  if (record) DisplayInternalAsync(_display.Token()).Forget();
}

void DisplayOperator::Stop() {
  Restart(_display);
  OnStop();
  // OnStop has let go of the asset by now; the exchange keeps a second stop from releasing it
  // again.
  const std::string loaded = std::exchange(_loaded, {});
  if (!loaded.empty() && MainSystem::Instance()) {
    assets().ReleaseAsset(loaded);
  }
  _record = nullptr;
}

}  // namespace Zorvan
