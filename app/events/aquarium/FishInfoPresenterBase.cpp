/*
 * Holds what fish labels share: switching them on, fading them, finding the camera and scaling to
 * the screen. SetEnable works on the canvas object and SetAppear on its alpha, so neither changes
 * the other's flag.
 */
#include "app/events/aquarium/FishInfoPresenterBase.h"

#include "app/text/LocalizedText.h"
#include "app/ui/global/nameplates/ScreenUnit.h"

namespace Zorvan {

namespace {

constexpr double LabelFadeSeconds = 0.5;

}  // namespace

void FishInfoPresenterBase::SetEnable(bool isEnabled) {
  _isEnable = isEnabled;
  _canvas->Owner()->SetActive(isEnabled);
}

void FishInfoPresenterBase::SetAppear(bool appears) {
  // Callers may repeat the same wish every frame; only a change gets past here, or the fade would
  // start over each time.
  if (std::exchange(_isAppear, appears) == appears) return;
  _fade.Stop();
  // Starts from the present alpha, so a fade turned round halfway does not jump.
  _fade = Animate(this, _alpha, appears ? *_appearAlpha : *_disAppearAlpha, LabelFadeSeconds,
                  [this](float alpha) { SetAlpha(alpha); });
}

void FishInfoPresenterBase::SetAlpha(float alpha) {
  _alpha = alpha;
  _canvas->Properties().SetFloat("_Alpha", alpha);
  // A fully faded canvas is switched off rather than drawn invisibly.
  _canvas->SetEnabled(alpha > 0);
}

Camera* FishInfoPresenterBase::Viewer() const {
  return _camera ? _camera.Get() : Camera::Main();
}

float FishInfoPresenterBase::MetresOfScreenSize(const Camera& viewer) const {
  return _canvas->Owner()->LocalScale().X / ScreenUnitAtOneMetre(viewer);
}

void FishInfoPresenterBase::Show(Text* label, std::function<std::string()> text) {
  label->Owner()->Add<LocalizedText>(std::move(text));
}

}  // namespace Zorvan
