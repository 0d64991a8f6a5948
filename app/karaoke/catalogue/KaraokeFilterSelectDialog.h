#pragma once

#include "app/karaoke/catalogue/KaraokeFilterCategoryListItem.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The filters of the songs by category; any number of them can be on.
class KaraokeFilterSelectDialog : public BaseDialog<KaraokeFilterSelectDialog> {
 public:
  struct Argument {
    std::vector<std::int32_t> DefaultSelectFilterIds;
  };
  struct Result {
    // The user wants them applied, also none.
    bool IsSelected = false;
    std::vector<std::int32_t> SelectFilterList;
  };
  static DialogOptions DefaultOptions() { return {.DialogType = EDialogType::Leave}; }

 protected:
  void Initialize(const Argument& argument);

 private:
  void OnChangedFilterToggle(std::int32_t filterId, bool isOn);
  void ShowCategories();

  // In the order in which they were turned on.
  std::vector<std::int32_t> _selectFilterIds;

  ELEMENT(Text, _titleText);
  ELEMENT(PlainList<KaraokeFilterCategoryListItem>, _itemContentRoot);
  ELEMENT(Button, _closeButton);
  ELEMENT(Button, _resetButton);
  ELEMENT(Button, _applyButton);
};

}  // namespace Zorvan
