#pragma once

#include "app/room/myroom/LightIntensitySettingButton.h"
#include "app/room/visit/MyRoomPublicController.h"
#include "app/ui/views/SceneViewBase.h"

namespace Zorvan {

// The buttons over the user's own room, and what greets the user there.
class MyRoomMainView : public SceneViewBase {
 public:
  struct Params {
    std::shared_ptr<ILightIntensityController> LightIntensityController;
  };

  void BeginView() override { BeginViewAsync().Forget(); }

  // From the button all current events show but known faults, otherwise those that are new to the
  // user.
  Task<> ClickLandingEvent(bool fromButton);
  Task<> OpenLandingEvent() { return ClickLandingEvent(false); }
  void CLickLiverEvent();

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<> BeginViewAsync();
  void ShowLiverEvent();
  void PlaceButtons();

  std::shared_ptr<ClickGuard> _guard = std::make_shared<ClickGuard>();
  ELEMENT(MyRoomPublicController, _myRoomPublicController);
  ELEMENT(LightIntensitySettingButton, _lightButton);
  ELEMENT(Button, _landingEventButton);
  ELEMENT(Button, _liverEventButton);
  ELEMENT(Image, _liverEventImage);
  TUNED(Vector2, _landingEventButtonPortraitPos, Vector2(-16, -760));
  TUNED(Vector2, _landingEventButtonLandscapePos, Vector2(185, -150));
  TUNED(Vector2, _liverEventButtonPortraitPos, Vector2(-337, -125));
  TUNED(Vector2, _liverEventButtonLandscapePos, Vector2(-337, -125));
};

}  // namespace Zorvan
