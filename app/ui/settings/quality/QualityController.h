#pragma once

#include "app/ui/settings/SettingPage.h"

namespace Zorvan {

// The page on which the user trades looks for speed.
class QualityController : public SettingPage {
 protected:
  void OnCreate() override;

 private:
  ELEMENT(Text, _messageText);
  ELEMENT(SceneObject, _items);
};

}  // namespace Zorvan
