/*
 * Shows a controller's light level as icon and caption and passes clicks on to that controller. A
 * click does not redraw anything itself: the redraw comes through the controller's observable, and
 * a change of language leads to ShowLevel as well. Until Init has supplied a controller, clicks
 * and redraws do nothing.
 */
#include "app/room/myroom/LightIntensitySettingButton.h"

#include "app/room/RoomTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

struct IconSetting {
  LightIntensityLevel Level;
  const char* Icon;
  LocalizedText::CatalogueText Caption;
};

// A level without a row here would leave the icon and caption of the level before it standing.
constexpr IconSetting IconSettings[] = {
    {LightIntensityLevel::Default, "light-on", Texts::LightOnText},
    {LightIntensityLevel::Max, "light-on", Texts::LightOnText},
    {LightIntensityLevel::Mid, "light-off", Texts::LightOffText},
    {LightIntensityLevel::Min, "moon", Texts::LightDarkText}};

}  // namespace

void LightIntensitySettingButton::OnCreate() {
  _button->OnClick.AddListener([this] { OnClick(); });
  UserLanguage().Subscribe(this, [this] { ShowLevel(); });
}

void LightIntensitySettingButton::Init(std::shared_ptr<ILightIntensityController> controller) {
  _controller = std::move(controller);
  // Lets go of an earlier controller's level before the new one is followed.
  _levels.Clear();
  _levels.Add(
      _controller->LightIntensityLevelObservable().Subscribe(this, [this] { ShowLevel(); }));
  ShowLevel();
}

void LightIntensitySettingButton::OnClick() {
  if (!_controller) return;
  PlaySe(Se::Select);
  _controller->NextLightIntensity();
}

void LightIntensitySettingButton::ShowLevel() {
  if (!_controller) return;
  for (const IconSetting& setting : IconSettings) {
    if (setting.Level != _controller->LightIntensityLevel()) continue;
    _icon->SetIcon(setting.Icon);
    _captionText->SetText(setting.Caption({}));
  }
}

}  // namespace Zorvan
