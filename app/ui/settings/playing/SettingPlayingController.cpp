/*
 * Swaps the list of tutorials for the tips of one of them and back again. Create hides the list,
 * makes the tips under the parent object and scales them to its width; CloseEvent undoes this and
 * restores the title. Whether the list is active is the only record of which of the two is
 * showing.
 */
#include "app/ui/settings/playing/SettingPlayingController.h"

#include <algorithm>

#include "app/ui/UiTexts.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTips.h"
#include "engine/assets/Template.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {
// The tips are made for the whole screen.
constexpr float TipsScale = 0.88f;
// From arrow to arrow.
constexpr float LyingWidth = 1830, UprightWidth = 960;
}

SettingPlayingController::SettingPlayingController(Text* titleText, SceneObject* rootContents,
                                                   SceneObject* parent)
    : _titleText(titleText), _rootContents(rootContents), _parent(parent) {}

void SettingPlayingController::OnCreate() {
  RectTransform::Of(_parent)->OnSizeChanged().Subscribe(this, [this] { FitTips(); });
}

void SettingPlayingController::FitTips() {
  // The size of the parent can also change while no tips exist.
  if (!_tips) return;
  const float needed = Screen::Current().IsLandscape() ? LyingWidth : UprightWidth;
  // The smaller scale wins. In landscape a width of 1098 gives 1098 / 1830 = 0.6, while 1830 gives
  // 1 and is held to 0.88.
  const float scale = std::min(TipsScale, RectTransform::Of(_parent)->Width() / needed);
  _tips->Owner()->SetLocalScale(Vector3::One() * scale);
}

bool SettingPlayingController::IsOpen() const {
  return !_rootContents->IsActiveSelf();
}

void SettingPlayingController::Create(int tutorialType, std::string titleName) {
  // Keeps a second tap from making another set of tips over the first.
  if (IsOpen()) return;
  _titleText->SetText(std::move(titleName));
  _rootContents->SetActive(false);
  _parent->SetActive(true);
  _tips = Template::Instantiate<TutorialTips>(_parent);
  // Fitted at once, as the subscription reacts only to later changes of size.
  FitTips();
  // CloseEvent goes along as the callback, so the tips can end by the same path as the back
  // button.
  _tips
      ->CreateAsync(tutorialType, false, true,
                    Callback<void()>(this, &SettingPlayingController::CloseEvent))
      .Forget();
  PlaySe(Se::Popup);
}

void SettingPlayingController::CloseEvent() {
  if (_tips) Destroy(_tips->Owner());
  _titleText->SetText(Texts::PlayingText());
  _parent->SetActive(false);
  _rootContents->SetActive(true);
}

}  // namespace Zorvan
