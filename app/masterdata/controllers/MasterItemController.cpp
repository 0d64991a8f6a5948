/*
 * Gathers the asset keys of all items.
 */
#include "app/masterdata/controllers/MasterItemController.h"

#include "app/masterdata/MasterItemExtensions.h"

namespace Zorvan {

Rows<String> MasterItemController::GetAllAssetKeys() const {
  // One item can have several keys, so the lists are flattened into one.
  return Data().SelectMany([this](const MasterItem* item) {
    return MasterItemExtensions::GetAssetKeys(*item, Manager);
  });
}

}  // namespace Zorvan
