/*
 * Declares the base for modes made of tabs over parts menus. A derived class passes its categories
 * to the constructor; Create then builds the mode from its template, hides it and adds the menus,
 * which Init fills later. ResetBeforeRestoring lets a mode change what is cleared before a saved
 * avatar goes on.
 */
#pragma once

#include "app/avatar/editor/menus/CategoryButtonsBase.h"
#include "app/avatar/editor/modes/MenuControllerBase.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"

namespace Zorvan {

// A mode that is a row of tabs over their parts menus.
class PartsMenusController : public MenuControllerBase {
 public:
  using Menus = CategoryButtonsBase::Menus;

  // Hidden, with empty menus.
  template <class TController>
  static TController* Create(SceneObject* parent) {
    auto* mode = Template::Instantiate<TController>("Create/PartsMenus", parent);
    mode->Owner()->SetName(Template::ShortNameOf<TController>());
    mode->Hide();
    // Not done in the constructor, because the menus hang below _categoryParent, an element of the
    // template.
    mode->CreateMenus();
    return mode;
  }

  void Init() override;
  void SelectReset() override;
  void SetEquipData(const EquipItems& saved) override;
  Task<> SetEquipDataAsync(EquipItems saved) override;
  void Delete() override;
  void UpdateExclusionDisp();

  // None when this mode has no such menu.
  PartsMenuBase* FindMenu(EnumMenuCategory category) const;

 protected:
  explicit PartsMenusController(std::vector<EnumMenuCategory> categories)
      : _categories(std::move(categories)) {}

  virtual void ResetBeforeRestoring();

  ELEMENT(CategoryButtonsBase, _categoryButtons);
  ELEMENT(SceneObject, _categoryParent);
  // In the order of _categories, one menu for each.
  Menus _menuList;

 private:
  void CreateMenus();
  static void SelectDefault(PartsMenuBase& menu);
  Menus InRestoringOrder() const;

  std::vector<EnumMenuCategory> _categories;
};

}  // namespace Zorvan
