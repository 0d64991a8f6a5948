#pragma once

#include <map>

#include "app/economy/rewards/LotteryScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The lotteries and campaigns that are open now, in three tabs.
class JenreScrollController : public Component {
 public:
  UiEvent<std::int32_t> OnSelectShopScrollItem;

  // Asks anew which ones the user takes part in. The tab stays; at first it is that of the gifts.
  Task<> UpdateScrollData(CancelToken token);

 protected:
  void OnCreate() override;

 private:
  void Select(std::int32_t id) { OnSelectShopScrollItem.Invoke(id); }
  void UpdateList(int tab);

  std::map<std::int32_t, std::vector<LotteryScrollData>> _rowsOfTab;
  Ref<TabPages> _tabs;

  ELEMENT(TabToggle, _avatarTab);
  ELEMENT(TabToggle, _myRoomTab);
  ELEMENT(TabToggle, _specialTab);
  ELEMENT(SceneObject, _body);
  ELEMENT(LoopList<LotteryScrollItem>, _scroll);
  ELEMENT(SceneObject, _none);
  ELEMENT(Text, _noneText);
};

}  // namespace Zorvan
