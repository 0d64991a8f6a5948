#pragma once

#include <functional>

#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/editor/menus/ItemComponentBase.h"
#include "app/avatar/editor/menus/UIToggle.h"

namespace Zorvan {

// A tile for an item of which the user has copies with photos: a tap asks which one to wear.
class GiftItemComponent : public ItemComponentBase {
 public:
  // The copy that is worn; none while none is.
  Box<ItemDetails> CurrDetail;
  UiEvent<> OnClick;
  std::function<void(bool)> OnSelect;

  void SetData(const CreateMenuData& entry) override {
    ItemComponentBase::SetData(entry);
    _control->FindLook();
    _giftMark->SetActive(true);
    // It looks like its neighbours, but only the answer switches it.
    _control->OnValueChanged.AddListener([this](bool isOn) {
      SetSelectedCheck(!isOn);
      OnClick.Invoke();
    });
  }
  void SetSelectedCheck(bool flag) { _control->SetIsOnWithoutNotify(flag); }
  void DeselectItem() override {
    if (OnSelect) OnSelect(false);
  }

 private:
  ELEMENT(UIToggle, _control);
  ELEMENT(SceneObject, _giftMark);
};

}  // namespace Zorvan
