#pragma once

#include "app/core/scene/OutsideSceneBase.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// The first scene of every run: the view sinks from the stars to the city, and the logo rises over
// it.
class SplashScene : public OutsideSceneBase, private MainServices {
 protected:
  void OnFirstFrame() override { RunAsync().Forget(); }

 private:
  Task<> RunAsync();
  Task<> ShowLogoAsync();
  void SinkToCity();
  void RaiseLogo();
  void RaiseLanterns();

  TUNED(float, _splashTime, 4);
  ELEMENT(SceneObject, _logo);
  ELEMENT(SceneObject, _emblem);
  ELEMENT(RectTransform, _city);
  ELEMENT(SceneObject, _lanterns);
};

}  // namespace Zorvan
