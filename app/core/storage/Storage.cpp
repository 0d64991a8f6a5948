/*
 * Passes on the free space of the platform's cache store, but on an iPhone throws before asking
 * for it.
 */
#include "app/core/storage/Storage.h"

#include <stdexcept>

#include "engine/device/Device.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

std::int64_t Storage::GetFreeDiscSpaceMB() {
  if (Platform::Current().Device().Info.Platform == PlatformKind::IPhone) {
    throw std::runtime_error("this platform does not tell its free space");
  }
  return Platform::Current().Cache().FreeMegabytes();
}

}  // namespace Zorvan
