#pragma once

#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

class PartsMenuBase;
class SelectPartsMenuToggle;

// The row of tabs above a group of menus, of which one shows at a time.
class CategoryButtonsBase : public ScrollView {
 public:
  using Menus = std::vector<Ref<PartsMenuBase>>;

  CategoryButtonsBase();

  // A tab for each; the first is on.
  void Init(const Menus& menus);
  // Back to the first tab, with nothing chosen in any of the menus.
  void SelectReset(const Menus& menus);
  // The menu of the tab that is on, or else the first.
  std::size_t ShownIndex() const;

  // For collaborations.
  void AddToggle(PartsMenuBase& menu, std::int64_t collaboId);
  void DeleteAddToggle(std::int64_t collaboId);
  void ClearAllAddToggle();

  void BuildParts() override;

 private:
  using Tabs = std::vector<Ref<SelectPartsMenuToggle>>;

  SelectPartsMenuToggle* CreateTab(PartsMenuBase& menu, std::int64_t collaboId);
  void ShowFirst();
  void BringToMiddle(const SelectPartsMenuToggle& tab);

  Tabs _partsToggles;
  Tabs _addPartsToggles;
};
using CostumeCategoryButtons = CategoryButtonsBase;

}  // namespace Zorvan
