#pragma once

#include "app/ui/lists/PagedList.h"
#include "app/ui/settings/SettingPage.h"
#include "app/ui/settings/history/BillingHistoryScrollItem.h"

namespace Zorvan {

// The page with the user's balance and its latest movements, fetched whenever it shows.
class BillingHistoryScrollController : public SettingPage {
 protected:
  void OnCreate() override;
  void OnEnabled() override;

 private:
  Task<std::vector<BillingHistoryScrollData>> LoadAsync(CancelToken token);

  ELEMENT(PagedList<BillingHistoryScrollItem>, _billingHistoryScroll);
  ELEMENT(Text, _coinText);
  ELEMENT(Text, _infoCoinTitle);
};

}  // namespace Zorvan
