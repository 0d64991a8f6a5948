#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

class Button;
class Text;

// Beside a button of a menu: opens the level below it, under the button's own title.
class ButtonLayoutController : public Component {
 public:
  std::vector<Ref<SceneObject>> RootButtons;
  std::vector<Ref<SceneObject>> ChildrenButtons;
  Ref<Button> ReturnButton;
  Ref<Button> CloseButton;
  Ref<Text> TitleText;

 protected:
  void OnFirstFrame() override;

 private:
  void Move2NextLayout(bool next);

  std::string _rootTitle;
  std::string _ownTitle;
};

}  // namespace Zorvan
