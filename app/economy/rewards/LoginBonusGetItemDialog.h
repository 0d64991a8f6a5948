#pragma once

#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterItem;

// Names today's reward, over the page of a login bonus.
class LoginBonusGetItemDialog : public Component {
 public:
  // Until the user has seen it.
  Task<> ShowAsync(const MasterItem& item, CancelToken token);

 protected:
  void OnCreate() override;

 private:
  Task<> BonusGetItemIconAnimaAsync(CancelToken token);

  ELEMENT(SceneObject, _card);
  ELEMENT(SceneObject, _sunflash);
  ELEMENT(Image, _itemIcon);
  ELEMENT(Text, _getItemText);
  ELEMENT(Text, _messageText);
  ELEMENT(Button, _okButton);
};

}  // namespace Zorvan
