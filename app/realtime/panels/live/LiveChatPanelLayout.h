#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Places the comments and their field, upright and turned.
class LiveChatPanelLayout : public Component {
 public:
  LiveChatPanelLayout(RectTransform* listArea, RectTransform* inputField)
      : _listArea(listArea), _inputField(inputField) {}

  // What lies over the scene from the right edge on: while it is there the chat keeps beside it.
  static void KeepClear(RectTransform& panel);
  void CheckScreenRotate();

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  // From the right edge on.
  float FindCovered() const;

  Ref<RectTransform> _listArea;
  Ref<RectTransform> _inputField;
  // As the template has laid the field out.
  float _inputBottom = 0;
  float _inputHeight = 0;
  float _covered = 0;
};

}  // namespace Zorvan
