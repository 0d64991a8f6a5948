#pragma once

#include "app/economy/rewards/JenreScrollController.h"
#include "app/ui/sidemenu/SideMenuViewBase.h"

namespace Zorvan {

struct MasterShopLottery;

// The draws and campaigns that one can take part in.
class LotteryView : public SideMenuViewBase {
 public:
 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);

 private:
  // What the user has seen here is no longer new.
  static void SaveAllItemIdAsKey();
  Task<> OnSelectShopScrollItem(std::int32_t lotteryId);
  Task<> EnterAsync(const MasterShopLottery& lottery);

  ELEMENT(Text, _applicationLotteryReceptionText);
  ELEMENT(JenreScrollController, _jenreScrollController);
};

}  // namespace Zorvan
