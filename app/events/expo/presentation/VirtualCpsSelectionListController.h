#pragma once

#include "app/events/expo/presentation/MasterCps.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// One choice. Those beside the point look less important.
class VirtualCpsSelectionListItemController : public ScrollItemBase<CpsSelectionListItem> {
 public:
  Task<> ShowAsync(CancelToken token);
  Task<> WaitForSelectAsync(CancelToken token);
  Task<> PlaySelectAsync(CancelToken token);
  Task<> HideAsync(CancelToken token);

 private:
  void OnUpdateItemData(const CpsSelectionListItem& item) override;
  Button& Shown() const;

  ELEMENT(Button, _mainButton);
  ELEMENT(Button, _subButton);
};

// Choices below each other, which grow in, wait for a tap and go.
class VirtualCpsSelectionListController : public Component {
 public:
  Task<CpsSelectionListItem> DisplaySelectionAsync(std::vector<CpsSelectionListItem> items,
                                                   CancelToken token);

 protected:
  void OnCreate() override { SetActive(false); }

 private:
  using Item = VirtualCpsSelectionListItemController;
  // Of all choices at once.
  Task<> ForAllAsync(Task<> (Item::*motion)(CancelToken), CancelToken token);

  ELEMENT(PlainList<VirtualCpsSelectionListItemController>, _itemList);
};

}  // namespace Zorvan
