#pragma once

#include <functional>
#include <string>

#include "app/ui/dialogs/BaseDialog.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Tells of a spot of the map, and offers to go there at once or to show the way.
class MapIconSelectDialog : public BaseDialog<MapIconSelectDialog> {
 public:
  struct Argument {
    std::string title;
    // Without one the dialog only asks whether to go.
    std::string text;
    std::string assetId;
    // 0 for a spot that leads nowhere.
    std::int32_t spawnId = 0;
    // Runs when the dialog has closed for it; without one the way is not offered.
    std::function<void()> onGuide;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  static void Move(std::int32_t spawnId);

  ELEMENT(Image, _bannerImage);
  ELEMENT(Text, _areaTitleText);
  ELEMENT(SceneObject, _scrollTextParent);
  ELEMENT(Text, _scrollText);
  ELEMENT(Text, _noTextDescriptionText);
  ELEMENT(Button, _guideButton);
  ELEMENT(Button, _moveButton);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
