#pragma once

#include "app/avatar/camera/IWorldTapTarget.h"
#include "app/live/signs/SignageData.h"

namespace Zorvan {

class Outline;
class PlayerZone;

// A sign in the street that shows who streams. Its headline is lit while somebody does; who stands
// before it opens the list of performers with a tap, or with the key F.
class SignageController : public AreaObjectController<SignageData>, public IWorldTapTarget {
 public:
  void OnWorldTap(Vector2 screenPoint) override;

 protected:
  void OnCreate() override;
  SceneObject* Renderer() const override { return _graphics; }
  void OnVisible() override { BuildAsync().Forget(); }
  void OnEachFrame() override;

 private:
  static constexpr float TapRadius = 2;

  Task<> BuildAsync();
  void ShowScreens();
  void ToggleHeadlineLight();
  void CreateInteractTrigger();

  Ref<SceneObject> _graphics;
  Ref<SceneObject> _signageModel;
  Ref<PlayerZone> _trigger;
};

}  // namespace Zorvan
