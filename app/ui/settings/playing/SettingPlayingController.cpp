#include "app/ui/settings/playing/SettingPlayingController.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTips.h"
#include "engine/assets/Template.h"
#include "engine/ui/Text.h"

namespace Zorvan {

namespace {
constexpr float TipsScale = 0.88f;
}

SettingPlayingController::SettingPlayingController(Text* titleText, SceneObject* rootContents,
                                                   SceneObject* parent)
    : _titleText(titleText), _rootContents(rootContents), _parent(parent) {}

bool SettingPlayingController::IsOpen() const {
  return !_rootContents->IsActiveSelf();
}

void SettingPlayingController::Create(int tutorialType, std::string titleName) {
  if (IsOpen()) return;
  _titleText->SetText(std::move(titleName));
  _rootContents->SetActive(false);
  _parent->SetActive(true);
  _tips = Template::Instantiate<TutorialTips>(_parent);
  // They are made for the whole screen.
  _tips->Owner()->SetLocalScale(Vector3::One() * TipsScale);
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
