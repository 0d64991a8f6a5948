/*
 * Shows one movement of the billing history in its list row.
 */
#include "app/ui/settings/history/BillingHistoryScrollItem.h"

#include "app/ui/UiTexts.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void BillingHistoryScrollItem::OnUpdateItemData(const BillingHistoryScrollData& data) {
  // Zero counts as no gain, so 5 reads "+5" while 0 and -5 get no plus and the plain ink colour;
  // the minus comes from the number itself.
  const bool isGain = data.Value >= 1;
  _infomationText->SetText(data.Infomation);
  _valueText->SetText((isGain ? "+" : "") + std::to_string(data.Value));
  _valueText->SetColor(isGain ? Theme::Current().Success : Theme::Current().Ink);
  _countText->SetActive(!isGain && data.ReasonCount > 1);
  _countText->SetText(Texts::PurchaseCountText() + std::to_string(data.ReasonCount));
  _dateText->SetText(data.DateTime.Format("yyyy/MM/dd HH:mm"));
}

}  // namespace Zorvan
