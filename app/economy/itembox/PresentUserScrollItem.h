#pragma once

#include "app/economy/itembox/PresentUserData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A friend, with the way to their profile and the choice to give them something.
class PresentUserScrollItem : public ScrollItemBase<PresentUserScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const PresentUserScrollData& data) override;

 private:
  ELEMENT(RawImage, _icon);
  ELEMENT(Text, _name);
  ELEMENT(Button, _profileButton);
  ELEMENT(Button, _presentButton);
};

}  // namespace Zorvan
