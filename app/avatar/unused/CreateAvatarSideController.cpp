#include "app/avatar/unused/CreateAvatarSideController.h"

#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr float PressedScale = 0.85f;
constexpr double ButtonStep = 0.15;
constexpr float ButtonAway = -300;

}  // namespace

void CreateAvatarSideController::OnCreate() {
  _openButton->OnClick.AddListener([this] { PressOpenButtonAsync().Forget(); });
  OnOpened.Subscribe(this, [this] { OnToggleChange(true); });
  OnClosed.Subscribe(this, [this] {
    _openButton->SetInteractable(true);
    _openButton->Get<RectTransform>()->SetAnchoredPosition({});
    _openButton->SetActive(true);
  });
  if (_toggle) {
    _toggle->OnValueChanged.AddListener([this](bool isOn) { OnToggleChange(isOn); });
    _toggle->SetIsOnWithoutNotify(_isOpen);
  }
  _viewPortRect->SetAnchoredPosition(
      {_isOpen ? 0 : -_viewPortRect->Width(), _viewPortRect->AnchoredPosition().Y});
}

Task<> CreateAvatarSideController::PressOpenButtonAsync() {
  const Ref<RectTransform> button = _openButton->Get<RectTransform>();
  _openButton->SetInteractable(false);
  for (const float to : {PressedScale, 1.f}) {
    co_await Animate(this, button->Owner()->LocalScale().X, to, ButtonStep, [button](float scale) {
      button->Owner()->SetLocalScale(Vector3::One() * scale);
    }).Wait();
    co_await NextFrame(LifeToken());
  }
  co_await SlideAsync(button, ButtonAway, ButtonStep);
  button->SetActive(false);
  button->SetAnchoredPosition({ButtonAway, 0});
  OnOpened.Publish();
}

Task<> CreateAvatarSideController::OpenAsync() {
  if (_isOpen || _isPlaying) co_return;
  _isPlaying = true;
  co_await SlideAsync(_viewPortRect.Get(), 0, 0.35, Ease::OutBack);
  _isOpen.Set(true);
  _isPlaying = false;
}

Task<> CreateAvatarSideController::CloseAsync() {
  if (!_isOpen || _isPlaying) co_return;
  _isPlaying = true;
  co_await SlideAsync(_viewPortRect.Get(), -_viewPortRect->Width(), 0.2);
  _isOpen.Set(false);
  _isPlaying = false;
  OnClosed.Publish();
  if (_toggle) _toggle->SetIsOnWithoutNotify(false);
}

Task<> CreateAvatarSideController::SlideAsync(Ref<RectTransform> rect, float x, double seconds,
                                              Ease ease) {
  const Vector2 from = rect->AnchoredPosition();
  const auto place = [rect, from](float now) { rect->SetAnchoredPosition({now, from.Y}); };
  return Animate(this, from.X, x, seconds, place, {.Ease = ease}).Wait();
}

}  // namespace Zorvan
