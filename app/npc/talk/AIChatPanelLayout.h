#pragma once

#include "engine/core/Stream.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Lets the sheet of a chat take a part of the screen or all of it. On a screen that lies it keeps
// to the middle.
class AIChatPanelLayout : public Component {
 public:
  // On the panel's object.
  void Init(Toggle* sizeToggle, SceneObject* lineObj, SceneObject* sheet);
  void Show() { SetFullSize(IsFullScreen()); }
  void Reset() { _sizeToggle->SetIsOn(false); }
  void SetFullSize(bool isFull);
  bool IsFullScreen() const { return _sizeToggle->IsOn(); }
  // The middle of what the sheet leaves free, as shares of the screen from its upper left corner.
  Vector2 FreeSpot() const;
  Stream<bool>& OnLayoutUpdate() { return _onLayoutUpdateSubject; }

 private:
  // Into the room that the screen has now.
  void FitSheet();
  void CheckScreenRotate();

  Subject<bool> _onLayoutUpdateSubject;
  Ref<Toggle> _sizeToggle;
  Ref<SceneObject> _lineObj;
  Ref<RectTransform> _sheet;
  float _normalHeight = 0;
};

}  // namespace Zorvan
