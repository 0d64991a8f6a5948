#pragma once

#include "app/startup/OutsideSceneBase.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Stands in for a place of the city that is not built yet: says who is where, and leads back to the
// title.
class PlainScene : public OutsideSceneBase, private MainServices {
 public:
  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

 protected:
  void OnCreate() override;

 private:
  void ShowUser();

  ELEMENT(Text, _placeText);
  ELEMENT(Text, _userNameText);
  ELEMENT(Text, _profileText);
  ELEMENT(RawImage, _headerImage);
  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _coinText);
  ELEMENT(Text, _noteText);
  ELEMENT(Button, _titleButton);
};

}  // namespace Zorvan
