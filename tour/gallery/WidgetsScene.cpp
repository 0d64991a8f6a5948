/*
 * Fills the gallery's screen with sample content and gives the widgets their starting states, then
 * adds a button for each entry of GalleryDialogs(). The widgets are mostly independent, but the
 * two toggles share a group and the volume slider moves the loading bar.
 */
#include "tour/gallery/WidgetsScene.h"

#include "app/avatar/AvatarTexts.h"
#include "app/social/SocialTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "app/world/WorldTexts.h"
#include "engine/ui/Theme.h"
#include "engine/ui/ToggleGroup.h"
#include "tour/gallery/GalleryDialogs.h"

namespace Zorvan {

void WidgetsScene::SetTexts() {
  _heading->SetText(Texts::GoOutsideText());
  _body->SetText(Texts::AvatarCreateTutorial2Text());
  _quietButton->SetLabel(Texts::CancelText());
  _primaryButton->SetLabel(Texts::DecisionText());
  _dangerButton->SetLabel(Texts::DeleteDoText());
  _lockedButton->SetLabel(Texts::DownloadText());
  _cityToggle->SetLabel(Texts::AboutCityText());
  _roomToggle->SetLabel(Texts::ShopTagMyRoomText());
  _nameField->SetPlaceholderText(Texts::CreateUserText());
}

void WidgetsScene::OnCreate() {
  SetTexts();
  // The shared group is what makes the two toggles exclude each other.
  auto* places = Owner()->Add<ToggleGroup>();
  for (Toggle* toggle : {_cityToggle.Get(), _roomToggle.Get()}) {
    toggle->SetGroup(places);
    toggle->AddClickSeEvent(Se::Select);
  }
  // Sets the starting choice without telling listeners, as nobody has chosen anything yet.
  _cityToggle->SetIsOnWithoutNotify(true);
  _lockedButton->SetInteractable(false);
  _languageDropdown->AddOptions(std::vector<std::string>{"日本語", "English"});
  _loadingBar->SetValue(0.4f);
  _volumeSlider->SetValue(0.4f);
  // Added after the slider got its 0.4, so that first value does not pass through here; the bar is
  // given the same 0.4 by itself above. Change both together, or they disagree until the slider is
  // moved.
  _volumeSlider->OnValueChanged.AddListener(
      [this](float value) { _loadingBar->SetProgress(value); });
  _pager->Set(1, 5);
  _placeCarousel->SetRows({{"home", 0xe8547c, Texts::ShopTagMyRoomText()},
                           {"map", 0x3a8fd8, Texts::AboutCityText()},
                           {"gift", 0xf2a01e, Texts::GoOutsideText()}});

  // Position 0 is the lower end of the page, where the buttons made below are.
  _dialogsButton->AddClickWithAnimation([this] { _page->SetVerticalPosition(0); }, Se::Select);
  // The entry "TextDialog", for example, becomes a widget called "openTextDialog" with the label
  // "TextDialog".
  for (const GalleryDialog& dialog : GalleryDialogs()) {
    auto* button = CreateWidget<Button>("open" + dialog.Name, _dialogList);
    Theme::Style(button, ButtonStyle::Secondary);
    button->SetLabel(dialog.Name);
    button->AddClickWithAnimation(dialog.Open, Se::Ok);
  }
}

}  // namespace Zorvan
