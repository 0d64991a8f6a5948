#pragma once

#include <vector>

#include "app/ui/pickers/DOBInputScrollItem.h"
#include "engine/assets/Element.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// An endless wheel of numbers. It always comes to rest on one that is active.
class DOBInputScrollRect : public ScrollView {
 public:
  // Another number was selected.
  UiEvent<> OnSelected;

  void SetItemData(std::vector<DOBInputScrollData> entries);
  // At once.
  void MovePositionAt(int index);
  int SelectedNumber() const { return At(_selectIndex).DateOfBirth; }

  void BuildParts() override;

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

 private:
  // Beyond its ends the list begins anew.
  const DOBInputScrollData& At(int index) const;
  void Snap();
  void Select(int index);
  void ShowItems();

  std::vector<DOBInputScrollData> _entries;
  // Both count on where the list begins anew.
  int _selectIndex = 0;
  int _shownIndex = 0;
  std::vector<Ref<DOBInputScrollItem>> _items;
};

}  // namespace Zorvan
