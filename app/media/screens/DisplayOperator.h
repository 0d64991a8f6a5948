#pragma once

#include <memory>
#include <string>

#include "app/assets/LoadPatiently.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/masterdata/controllers/MasterEventRoomDisplaySettingController.h"
#include "app/ui/MainServices.h"
#include "engine/core/Cancel.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The part of a display board that shows one kind of thing.
class DisplayOperator : protected MainServices {
 public:
  virtual ~DisplayOperator() = default;

  virtual MasterEventRoomDisplaySettingController::Type Target() const = 0;
  // Takes the place of what it shows; none clears it.
  void Display(const MasterEventRoomDisplaySetting* record);
  void Stop();

 protected:
  const MasterEventRoomDisplaySetting* Record() const { return _record; }
  // Ends quietly when something else is to be shown meanwhile.
  virtual Task<> DisplayInternalAsync(CancelToken token) = 0;
  virtual void OnStop() = 0;

  // Given back with the next stop.
  template <class T>
  Task<std::shared_ptr<T>> LoadAsync(CancelToken token) {
    const std::string address = _record->AssetId;
    auto asset =
        co_await LoadPatiently([&] { return assets().LoadAssetAsync<T>(address, token); }, token);
    if (asset) _loaded = address;
    co_return asset;
  }

 private:
  const MasterEventRoomDisplaySetting* _record = nullptr;
  std::string _loaded;
  CancelSource _display;
};

}  // namespace Zorvan
