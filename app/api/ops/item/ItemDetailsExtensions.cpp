#include "app/api/ops/item/ItemDetailsExtensions.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

const MasterItem* GetMasterItem(const ItemDetails& item) {
  return MasterDataManager::Current().Item->GetRecordById(item.MasterItemId);
}

}  // namespace Zorvan
