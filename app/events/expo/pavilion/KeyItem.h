#pragma once

#include "app/events/expo/pavilion/InteractableViewObject.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// Something along the line that needs a look: whoever answers its question well has found it.
class KeyItem : public InteractableViewObject {
 public:
  bool IsFonunded() const { return _isFonunded; }
  void Reset() { Become(false); }
  void Found() { Become(true); }
  void SaveBoolSetting(bool isFound);
  // Its mark on the score board.
  void SetScoreBoardIcon(Image* icon) { _scoreBoardIcon = icon; }

 protected:
  void OnCreate() override;

 private:
  void Become(bool isFound);

  bool _isFonunded = false;
  Ref<Image> _scoreBoardIcon;

  ELEMENT(SceneObject, _preSceneObject);
  ELEMENT(SceneObject, _postSceneObject);
};

}  // namespace Zorvan
