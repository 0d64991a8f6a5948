#pragma once

#include "app/avatar/editor/menus/ItemComponentBase.h"
#include "app/avatar/editor/menus/UIToggle.h"

namespace Zorvan {

// A tile that is worn while it is on.
class PartsItemComponent : public ItemComponentBase {
 public:
  UIToggle& PartsToggle() const { return *_control; }

  void SetData(const CreateMenuData& entry) override {
    ItemComponentBase::SetData(entry);
    _control->FindLook();
  }
  void DeselectItem() override { _control->SetIsOn(false); }

 private:
  ELEMENT(UIToggle, _control);
};

}  // namespace Zorvan
