/*
 * Compares the device's free space with the warning limit, and offers the dialog that callers can
 * show when there is too little.
 */
#include "app/media/album/PhotoStorage.h"

#include <stdexcept>

#include "app/core/storage/Storage.h"
#include "app/media/MediaTexts.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan::PhotoStorage {

bool HasRoom() {
  try {
    // Strictly more is needed: 51 MB free is enough, 50 is not.
    return Storage::GetFreeDiscSpaceMB() > STORAGE_WARNING_DISC_SPACE;
  } catch (const std::runtime_error&) {
    // The device does not tell.
    return true;
  }
}

Task<bool> ShowWarningAsync() {
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.Message = Texts::NotEnoughFreeSpaceToSavePhotosText()});
  co_return answer.SelectOK;
}

}  // namespace Zorvan::PhotoStorage
