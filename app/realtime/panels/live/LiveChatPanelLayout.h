#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Places the comments and their field, upright and turned.
class LiveChatPanelLayout : public Component {
 public:
  LiveChatPanelLayout(RectTransform* listArea, RectTransform* inputField)
      : _listArea(listArea), _inputField(inputField) {}

  void CheckScreenRotate();

 protected:
  void OnCreate() override;

 private:
  Ref<RectTransform> _listArea;
  Ref<RectTransform> _inputField;
  // As the template has laid the field out.
  float _inputBottom = 0;
  float _inputHeight = 0;
};

}  // namespace Zorvan
