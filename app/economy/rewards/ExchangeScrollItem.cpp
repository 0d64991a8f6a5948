/*
 * Draws one offer as a list row and sets its marks.
 */
#include "app/economy/rewards/ExchangeScrollItem.h"

#include "app/masterdata/tables/ExchangeTables.h"

namespace Zorvan {

void ExchangeScrollItem::OnUpdateItemData(const ExchangeScrollData& data) {
  _exchangeItem->SetItem(data);
  _recycleMark->SetActive(data.Exchangeble);
  // Only limited counts can run out; an offer that is merely unaffordable shows neither mark.
  _soldOutMark->SetActive((data.RestStock == 0 && data.MasterData->Stocks != 0) ||
                          (data.RestUserLimit == 0 && data.MasterData->UserLimit != 0));
}

}  // namespace Zorvan
