#include "app/media/screens/DisplayOperator.h"

#include <utility>

namespace Zorvan {

void DisplayOperator::Display(const MasterEventRoomDisplaySetting* record) {
  if (record && record == _record) return;
  Stop();
  _record = record;
  if (record) DisplayInternalAsync(_display.Token()).Forget();
}

void DisplayOperator::Stop() {
  std::exchange(_display, {}).Cancel();
  OnStop();
  const std::string loaded = std::exchange(_loaded, {});
  if (!loaded.empty() && MainSystem::Instance()) {
    MainSystem::Instance()->RemoteAssets->ReleaseAsset(loaded);
  }
  _record = nullptr;
}

}  // namespace Zorvan
