#pragma once

#include <algorithm>
#include <array>
#include <memory>

#include "app/economy/itembox/InventoryScrollItemValidator.h"
#include "app/economy/itembox/ItemBoxChoices.h"
#include "app/economy/itembox/ItemBoxGridScrollItem.h"
#include "app/economy/itembox/ItemBoxScrollItem.h"
#include "app/economy/itembox/ItemBoxTabs.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

struct CharacterGetProfileList;

// The rows of the item box's four tabs, of which it shows one, as a list or as tiles. They follow
// what the player owns; presents that expire while they show go.
class ItemBoxScrollController : public Component {
 public:
  using TabType = ItemBoxTab;

  UiEvent<const ItemBoxScrollData&> OnSelectItem;
  UiEvent<const ItemBoxScrollData&> OnReceiveItem;
  UiEvent<std::int32_t> OnScrollItemEventInfo;
  // Around the new look at the presents when one has expired.
  UiEvent<> OnBeginCleanUpPresent;
  UiEvent<> OnEndCleanUpPresent;
  // The rows of the shown tab are others than before.
  UiEvent<> OnRowsChanged;

  void Initialize(const ItemBoxParam& param);

  // From the server. What it refuses leaves the rows as what the player is known to own.
  Task<> RefreshAllDataList();
  Task<> RefreshPresentDataListAsync();
  Task<> RefreshInventoryDataListAsync();

  void SetScrollData(TabType tab, ItemBoxSortType sort, ItemBoxItemType look);
  // Shows nothing of the tab until then.
  void Clear(TabType tab);
  // In the shown tab.
  int ItemCount() const { return static_cast<int>(RowsOf(_currentTab).size()); }
  // Something that the view is open for.
  bool HasUsable(TabType tab) const {
    return std::ranges::any_of(RowsOf(tab), &ItemBoxScrollData::IsEnable);
  }
  int PresentItemCount() const { return static_cast<int>(RowsOf(TabType::Receive).size()); }
  TabType CurrentTab() const { return _currentTab; }

 protected:
  void OnCreate() override;

 private:
  using Rows = std::vector<ItemBoxScrollData>;

  Rows& RowsOf(TabType tab) { return _rows[static_cast<std::size_t>(tab)]; }
  const Rows& RowsOf(TabType tab) const { return _rows[static_cast<std::size_t>(tab)]; }
  void FillPresents(const List<CharacterGetProfileList>& senders);
  void FillInventory();
  void Redraw();
  Task<> WaitForCleanUpPresentAsync();

  void Receive(const ItemBoxScrollData& row) { OnReceiveItem.Invoke(row); }
  void ShowEvent(std::int32_t masterItemId) { OnScrollItemEventInfo.Invoke(masterItemId); }

  std::array<Rows, ItemBoxTabs::Count> _rows;
  std::unique_ptr<InventoryScrollItemValidator> _scrollItemValidator;
  ItemBoxState _itemBoxViewState = ItemBoxState::Normal;
  TabType _currentTab = TabType::Receive;
  bool _isReverse = false;
  CancelSource _cleanUpPresent;

  ELEMENT(LoopList<ItemBoxScrollItem>, _itemList);
  ELEMENT(LoopList<ItemBoxGridScrollItem>, _itemGrid);
};

}  // namespace Zorvan
