#pragma once

#include "app/startup/OutsideSceneBase.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// The first scene of every run: the logo.
class SplashScene : public OutsideSceneBase, private MainServices {
 protected:
  void OnFirstFrame() override { RunAsync().Forget(); }

 private:
  Task<> RunAsync();
  Task<> ShowLogoAsync();

  TUNED(float, _splashTime, 4);
  ELEMENT(SceneObject, _logo);
};

}  // namespace Zorvan
