#pragma once

#include <vector>

#include "app/ui/pickers/DOBInputScrollItem.h"
#include "engine/assets/Element.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// An endless wheel of numbers, upright or, when it only scrolls that way, sideways.
// It always comes to rest on one that is active. A click turns it to the number under the pointer;
// without a mouse the arrow keys turn it.
class DOBInputScrollRect : public ScrollView, public IPointerClickHandler, public ITypingHandler {
 public:
  using Entries = std::vector<DOBInputScrollData>;

  // Another number was selected.
  UiEvent<> OnSelected;

  // Entries follow each other upwards, or to the left.
  bool isReverse = false;
  // Along the wheel, with the gap to the next one.
  float defaultItemSize = 104;
  float itemInterval = 0;
  // Views that take turns for all entries, from 1 to 100.
  int instantiatedItemCount = 9;

  void SetItemData(std::vector<DOBInputScrollData> entries);
  // What is in view stays there. Places outside the list throw std::out_of_range.
  void AddItemData(DOBInputScrollData entry) { InsertRangeItemData(Count(), {entry}); }
  void AddRangeItemData(const Entries& entries) { InsertRangeItemData(Count(), entries); }
  void InsertItemData(int index, DOBInputScrollData entry) { InsertRangeItemData(index, {entry}); }
  void InsertRangeItemData(int index, const Entries& entries);
  void RemoveAtItemData(int index) { RemoveRangeItemData(index, 1); }
  void RemoveRangeItemData(int index, int count);
  void ClearItemData();

  int Count() const { return static_cast<int>(_entries.size()); }
  int SelectIndex() const { return _selectIndex; }
  const DOBInputScrollData& GetItemData(int index) const;
  float GetItemSize(int index) const;
  float GetPositionAt(int index) const;
  float CurrentPosition() const;
  float MaxScrollPosition() const;
  // At once.
  void MovePosition(float position);
  void MovePositionAt(int index);
  int SelectedNumber() const { return At(_selectIndex).DateOfBirth; }

  void BuildParts() override;
  void OnPointerClick(PointerEvent& event) override;
  void OnTyping(const std::vector<TypingEvent>& typing) override;

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

 private:
  // Beyond its ends the list begins anew.
  const DOBInputScrollData& At(int index) const;
  // This one, or the next active one that way.
  int ActiveFrom(int index, int way) const;
  // The way that the content moves for later entries.
  Vector2 Direction() const;
  void Snap();
  void Select(int index);
  void ShowItems();
  void MakeItems();
  float Step() const { return defaultItemSize + itemInterval; }

  std::vector<DOBInputScrollData> _entries;
  // Both count on where the list begins anew.
  int _selectIndex = 0;
  int _shownIndex = 0;
  std::vector<Ref<DOBInputScrollItem>> _items;
};

}  // namespace Zorvan
