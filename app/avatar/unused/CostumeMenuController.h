#pragma once

#include "app/avatar/editor/menus/CategoryButtonsBase.h"
#include "app/avatar/unused/CreateMenuBase.h"
#include "app/user/EnumItemCategory.h"
#include "engine/assets/Element.h"

namespace Zorvan {

// A page with a tab for each of some categories; its template is "Create/PartsMenus".
class CostumeMenuController : public CreateMenuBase {
 public:
  TUNED(std::vector<EnumMenuCategory>, Categories,
        {EnumMenuCategory::Tops, EnumMenuCategory::Bottoms, EnumMenuCategory::Shoes});

  void Init() override;
  void SelectReset() override { _categoryButtons->SelectReset(_costumeMenuList); }
  std::vector<std::any> GetData() const override { return {}; }

 protected:
  ELEMENT(CategoryButtonsBase, _categoryButtons);
  ELEMENT(SceneObject, _categoryParent);
  CategoryButtonsBase::Menus _costumeMenuList;
};

// The same page in the shop's trial screen.
class CostumeMenuShopController : public CostumeMenuController {
 public:
  // Of the menu that shows.
  std::int32_t GetSelectedItemId() const;

 protected:
  void OnFirstFrame() override { Init(); }
};

// A page with one menu, of whole-body models, which remembers the place of the chosen one.
class SpecialCostumeMenuController : public CreateMenuBase {
 public:
  void Init() override;
  void SelectReset() override;
  std::vector<std::any> GetData() const override { return {_specialData}; }

 protected:
  void OnEachFrame() override;

 private:
  Ref<PartsMenuBase> _costumeMenuList;
  int _specialData = 0;
};

}  // namespace Zorvan
