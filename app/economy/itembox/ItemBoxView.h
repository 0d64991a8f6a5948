#pragma once

#include "app/economy/itembox/ItemBoxItemTypeToggleGroup.h"
#include "app/economy/itembox/ItemBoxScrollController.h"
#include "app/economy/itembox/ItemBoxSortToggleGroup.h"
#include "app/ui/pickers/SortWindow.h"
#include "app/ui/tabs/TabPages.h"
#include "app/ui/tabs/TabToggle.h"
#include "app/ui/views/UIViewBase.h"
#include "app/ui/widgets/NoticeBadge.h"

namespace Zorvan {

// What waits for the player and what they own. Opened from somebody's profile, it lets the player
// choose what to give them.
//   SharedScreen<ItemBoxParam>::Open({.IsOpenedBySidemenu = true});
class ItemBoxView : public UIViewBase {
 public:
  using Params = ItemBoxParam;

  // Not while the presents are read anew behind a dialog of this view.
  bool CanCloseView() const override { return !(_isCloseBlocked && _isRefreshReceive); }
  Task<> BackButtonActionAsync() override;
  // In the open one: for what has come since, or for another purpose.
  Task<> LookAgainAsync(Params param);

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& param, CancelToken token);

 private:
  void SetUpTabs();
  void SetUpControls();

  int FirstPage() const;
  ItemBoxTab ShownTab() const;
  Task<> ReloadAsync(ItemBoxTab tab);
  void ShowRows();
  void ShowWhatIsThere();
  void ShowFooter(bool isShown);
  void OnSortTypeSelect(int sortIndex);

  void OnSelectScrollItem(const ItemBoxScrollData& data);
  Task<> OpenDetailAsync(ItemBoxScrollData data);
  Task<> TrySendPresentAsync(ItemBoxScrollData data);
  Task<> TrySendLiverGiftAsync(ItemBoxScrollData data);
  Task<> OnItemEventInfo(std::int32_t masterItemId);
  // One present, or all of them.
  Task<> ReceiveAsync(std::optional<std::int64_t> presentId);

  Params _param;
  bool _isCloseBlocked = false;
  bool _isRefreshReceive = false;
  Ref<TabPages> _tabs;

  ELEMENT(Text, _titleText);
  ELEMENT(TabToggle, _toggleReceive);
  ELEMENT(TabToggle, _toggleAvatar);
  ELEMENT(TabToggle, _toggleMyRoom);
  ELEMENT(TabToggle, _toggleTicket);
  ELEMENT(NoticeBadge, _noticeBadge);
  ELEMENT(SceneObject, _bodyTransform);
  ELEMENT(ItemBoxSortToggleGroup, _sortTypeToggleGroup);
  ELEMENT(ItemBoxItemTypeToggleGroup, _itemTypeToggleGroup);
  ELEMENT(ItemBoxScrollController, _itemBoxScrollController);
  ELEMENT(SceneObject, _footer);
  ELEMENT(Button, _allReceiveButton);
  ELEMENT(SortWindow, _sortWindow);
};

}  // namespace Zorvan
