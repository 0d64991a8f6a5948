/*
 * Fills one row of a cost list from an item id, the number owned and the number asked; the row is
 * dimmed and its count changes colour when too few are owned.
 */
#include "app/economy/rewards/ExchangeCostScrollItem.h"

#include "app/economy/EconomyTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void ExchangeCostScrollItem::OnUpdateItemData(const ExchangeCostScrollData& data) {
  const bool isShort = data.PossessNum < data.CostNum;
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(data.ItemId);
  if (item) _itemFace->Show(*item);
  // Set both ways on each update, so a row that was dimmed for one item turns opaque again for the
  // next.
  _itemFace->Owner()->GetOrAdd<CanvasGroup>()->Alpha = isShort ? *_insufficientAlpha : 1;
  _materialText->SetText(item ? MasterItemExtensions::LocalizedName(*item) : "");
  _costNum->SetText("ｘ" + std::to_string(data.CostNum));
  _possessNum->SetText(Texts::ItemCountText() + std::to_string(data.PossessNum));
  _possessNum->SetColor(isShort ? *_insufficientColor : *_sufficientColor);
}

}  // namespace Zorvan
