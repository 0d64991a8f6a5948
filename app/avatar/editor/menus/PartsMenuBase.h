#pragma once

#include <any>
#include <vector>

#include "app/avatar/editor/data/CreateMenuData.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"
#include "engine/core/Task.h"

namespace Zorvan {

class GiftItemComponent;
class ItemComponentBase;
class PartsItemComponent;
class Text;
class ToggleGroup;

// The tiles of one category, and what choosing one does to the selections and the preview.
class PartsMenuBase : public Component {
 public:
  using EquipItems = std::vector<CreateAvatarEquipItem>;

  // Hidden, and without tiles until Init.
  template <class TMenu>
  static TMenu* Create(EnumMenuCategory menuType, SceneObject* parent) {
    SceneObject* object = CreateHidden(menuType, parent);
    TMenu* menu = object->Add<TMenu>();
    menu->BuildAs(menuType);
    return menu;
  }

  PartsMenuBase();
  ~PartsMenuBase() override;

  EnumMenuCategory MenuType() const { return _menuType; }
  const std::vector<Ref<PartsItemComponent>>& ToggleList() const { return _toggleList; }
  const std::vector<Ref<GiftItemComponent>>& GiftButtonList() const { return _giftButtonList; }
  Zorvan::ToggleGroup& ToggleGroup() const { return *_toggleGroup; }
  std::int32_t GetSelectedItemId() const { return _selectData.PartsID; }
  std::int32_t SelectColor = 0;

  virtual void Init();
  virtual void Show();
  virtual void Hide();
  virtual void Delete();
  // Takes off what it has put on.
  virtual void SelectReset();
  // Without switching the tile on.
  virtual void SetEquipFirst();
  virtual std::vector<std::any> GetData() const { return {std::any()}; }

  // Puts on what a saved avatar wears in this menu's slot.
  void SetEquipData(const EquipItems& saved);
  Task<> SetEquipDataAsync(EquipItems saved);

  void SetExclusionDisable();
  void ClearExclusionDisable();
  void OpenGiftItemSelectDialog(GiftItemComponent& row);
  static EnumItemCategory ChangeAvatarEditType2ItemCategory(EnumMenuCategory category);

 protected:
  // What the menu offers, in its order.
  virtual std::vector<CreateMenuData> RegistItems() const;
  virtual void OnRestored() {}
  void OnEnabled() override;

  void OnClickToggle(bool isOn, ItemComponentBase& row);
  void ProcToggleOn(ItemComponentBase& row);
  void ProcToggleOff(ItemComponentBase& row);
  bool IsMenuActive() const { return _isMenuActive; }

  CreateMenuData _selectData;

 private:
  // Something that is recorded and still to be put on the preview.
  struct Choice {
    CreateAvatarEquipItem Equip;
    Ref<ItemComponentBase> Row;
  };

  static SceneObject* CreateHidden(EnumMenuCategory menuType, SceneObject* parent);
  void BuildAs(EnumMenuCategory menuType);
  ItemComponentBase* AddToggleRow();
  ItemComponentBase* AddGiftRow();

  Choice Record(ItemComponentBase& row, const CreateAvatarEquipItem& equip);
  Choice RecordGift(GiftItemComponent& row, Box<ItemDetails> copy);
  std::optional<Choice> Restore(const EquipItems& saved);
  void Wear(const Choice& choice);
  Task<> KeepIfWornAsync(Choice choice, Task<bool> change);
  void WearFirstIfNeeded(const Ref<ItemComponentBase>& lost = nullptr);
  void OnFinishGiftSelect(bool isOn, GiftItemComponent& row, Box<ItemDetails> copy);
  void ClearGifts();

  Task<> LoadIconAllAsync();

  ELEMENT(SceneObject, _content);
  ELEMENT(Text, _noneText);

  EnumMenuCategory _menuType{};
  Ref<Zorvan::ToggleGroup> _toggleGroup;
  std::vector<Ref<ItemComponentBase>> _itemList;
  std::vector<Ref<PartsItemComponent>> _toggleList;
  std::vector<Ref<GiftItemComponent>> _giftButtonList;
  Task<> _iconLoading;
  std::size_t _restartIndex = 0;
  bool _isMenuActive = false;
};

}  // namespace Zorvan
