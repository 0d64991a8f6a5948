#pragma once

#include "app/events/expo/pavilion/KnowledgeView.h"
#include "app/events/expo/pavilion/MessageView.h"
#include "app/ui/MainServices.h"
#include "engine/device/DeviceScreen.h"

namespace Zorvan {

class Canvas;

// What a room of the pavilion shows on the screen: clock, bars and panels. It rests while another
// screen, such as the camera's, is open.
class PavilionScreen : public Component, private MainServices {
 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void LayOut(ScreenOrientation orientation);

  Ref<Canvas> _canvas;

  // Below the buttons at the top, or between them where the screen lies.
  ELEMENT(SceneObject, _hud);
  // What is said stands above the stick, or between stick and buttons where the screen lies.
  ELEMENT(SceneObject, _dock);
  ELEMENT(MessageView, _messageView);
  ELEMENT(MessageView, _feedbackView);
  ELEMENT(KnowledgeView, _knowledgeView);
};

}  // namespace Zorvan
