#pragma once

#include "engine/assets/Element.h"

namespace Zorvan {

// Puts the two lists of the move menu side by side while the screen lies.
class MoveMenuLandscapeController : public Component {
 public:
  void ActiveLandscape(bool active);
  // Into the slots of the landscape layout.
  void GetScrollContent();

 protected:
  void OnCreate() override;

 private:
  void FollowScreen();

  // Holds both lists on a screen that stands.
  Ref<SceneObject> _blocks;

  ELEMENT(SceneObject, _portraitView);
  ELEMENT(SceneObject, _landscapeView);
  ELEMENT(SceneObject, _cityContentContainer);
  ELEMENT(SceneObject, _recommentLiveContentContainer);
  ELEMENT(SceneObject, _cityContent);
  ELEMENT(SceneObject, _recommentLiveContent);
};

}  // namespace Zorvan
