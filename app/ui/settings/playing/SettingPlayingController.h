#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

class Text;
class TutorialTips;

// Shows the tips of one tutorial inside the page, in place of the list.
class SettingPlayingController : public Component {
 public:
  SettingPlayingController(Text* titleText, SceneObject* rootContents, SceneObject* parent);

  // Nothing while others are open.
  void Create(int tutorialType, std::string titleName);
  void CloseEvent();
  bool IsOpen() const;

 protected:
  void OnCreate() override;

 private:
  // Their arrows stay on the page, however narrow the window makes it.
  void FitTips();

  Ref<Text> _titleText;
  Ref<SceneObject> _rootContents;
  Ref<SceneObject> _parent;
  Ref<TutorialTips> _tips;
};

}  // namespace Zorvan
