/*
 * Animates a balloon that appears, grows with a ratio and bursts into confetti and a text. A burst
 * is one timeline: shake, swell, dissolve with confetti and text, then fade the text. Its steps
 * share _currentExpansionRatio, which sets the size of the text and, in the full burst, the amount
 * of confetti. The animations all go through Keep, so Reset or a cancelled burst can stop them
 * together. OnCreate must run first, since it fetches the materials and the confetti's full
 * measures.
 */
#include "app/world/effects/FxCheersBalloonController.h"

#include <algorithm>

#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

constexpr const char* Expansion = "_Expansion";
constexpr double ShakeSeconds = 0.3;
constexpr float ShakeStrength = 0.03f;
constexpr float TextRise = 0.1f;
constexpr double TextFadeSeconds = 0.5;

}  // namespace

void FxCheersBalloonController::OnCreate() {
  _balloonMat = _balloonRenderer->OwnMaterial();
  _textMat = _textRenderer->OwnMaterial();
  if (!_balloonMat || !_textMat) throw std::runtime_error("balloon and text need a material each");
  // SetParticleBurstRatio overwrites these values, so they are read once, before its first call.
  // Scaling the current values instead would shrink the confetti further each time.
  if (!_expansionFx->Bursts.empty()) _defaultCrackerCount = _expansionFx->Bursts[0].MaxCount;
  _defaultCrackerSizeMax = _expansionFx->StartSize.Max;
  _defaultCrackerSpeedMax = _expansionFx->StartSpeed.Max;
  Reset();
}

void FxCheersBalloonController::Reset() {
  if (!_balloonMat || !_textMat) return;
  // A tween still running would write its own values over those set below.
  StopTweens();
  const Color color = _balloonMat->MainColor().WithAlpha(1);
  _balloonMat->SetMainColor(color);
  _balloonMat->SetFloat(Expansion, 0);
  _balloonRenderer->Owner()->SetLocalScale({});
  // The text takes the balloon's colour, and its alpha is 1 again after an earlier fade.
  _textMat->SetMainColor(color);
  _textRenderer->Owner()->SetLocalScale({});
  _textRenderer->Owner()->SetLocalPosition({});
  _currentExpansionRatio = 0;
}

void FxCheersBalloonController::AppearBallon() {
  SceneObject* balloon = _balloonRenderer->Owner();
  // The ease overshoots, so the balloon grows a little past full size before it settles.
  Keep(Animate(balloon, 1, [balloon](float way) { balloon->SetLocalScale(Vector3::One() * way); },
               {.Ease = Ease::OutElastic}));
}

// The ratio is a share of _maxExpansionScale: 0.5 aims at half of it. The ratio is stored too,
// because ShowText sizes the text by it later.
void FxCheersBalloonController::SetExpansionRatio(float ratio, bool isAnim) {
  _currentExpansionRatio = ratio;
  Expand(*_maxExpansionScale * ratio, isAnim ? 0.5 : 0, Ease::OutBack);
}

// Each measure has its own lower bound, so even a small burst can be seen. At a ratio of 0.25 a
// full count of 40 becomes 10, while size stays at 0.5 and speed at 0.3 of their full values.
// Ratios above 1 add nothing. All bursts take the first one's count as their full measure.
void FxCheersBalloonController::SetParticleBurstRatio(float ratio) {
  ParticleSystem& confetti = *_expansionFx;
  if (confetti.Bursts.empty()) return;
  for (ParticleBurst& burst : confetti.Bursts) {
    burst.MaxCount = static_cast<int>(std::clamp(ratio, 0.1f, 1.f) * _defaultCrackerCount);
  }
  const float size = std::clamp(ratio, 0.5f, 1.f) * _defaultCrackerSizeMax;
  const float speed = std::clamp(ratio, 0.3f, 1.f) * _defaultCrackerSpeedMax;
  confetti.StartSize = {size * 0.3f, size};
  confetti.StartSpeed = {speed * 0.25f, speed};
}

Task<> FxCheersBalloonController::StartBurstAsync(float ratio, CancelToken token) {
  _currentExpansionRatio = ratio;
  // The burst ends early when either the caller cancels or this component's life ends.
  const CancelSource untilGone = CancelSource::Linked({token, LifeToken()});
  // The cancel is held back here, so that the next line still runs and stops the tweens already
  // begun.
  co_await WithoutCancel(BurstAsync(untilGone.Token()));
  if (untilGone.IsCanceled()) StopTweens();
}

Task<> FxCheersBalloonController::BurstAsync(CancelToken token) {
  co_await Shake().Wait(token);
  Swell();
  // The text is turned once and doesn't follow the camera afterwards. Without a main camera it
  // keeps its direction.
  if (const Camera* camera = Camera::Main()) {
    _textRenderer->Owner()->LookAt(camera->Owner()->Position());
  }
  co_await Delay(DissolveDelay(), token);
  Dissolve();
  // Has to come before Play, so that the confetti starts with the measures of this ratio.
  SetParticleBurstRatio(_currentExpansionRatio);
  _expansionFx->Play();
  ShowText();
  co_await Delay(TextStay(), token);
  co_await FadeOut(_textMat, TextFadeSeconds).Wait(token);
  // The confetti may last longer than the text. The wait also ends if the effect itself has gone.
  co_await WaitUntil([this] { return !_expansionFx || !_expansionFx->IsPlaying(); }, token);
}

void FxCheersBalloonController::StartBurstShopPreview() {
  BurstForShopAsync().Forget();
}

// Differs from BurstAsync in that it neither turns the text nor scales the confetti, and doesn't
// wait for the end. The text's size still comes from _currentExpansionRatio, so a ratio must be
// set first; after Reset it is 0.
Task<> FxCheersBalloonController::BurstForShopAsync() {
  co_await Shake().Wait(LifeToken());
  Swell();
  co_await Delay(DissolveDelay(), LifeToken());
  Dissolve();
  _expansionFx->Play();
  ShowText();
  co_await Delay(TextStay(), LifeToken());
  FadeOut(_textMat, TextFadeSeconds);
}

// It shakes more often than there are frames, so each frame finds it somewhere else.
Tween FxCheersBalloonController::Shake() {
  SceneObject* balloon = _balloonRenderer->Owner();
  // The place is taken once, at the start, and the strength falls to nothing: 0.03 at first, 0.015
  // half way, 0 at the end. So the balloon comes to rest exactly where it was.
  const auto shake = [balloon, home = balloon->LocalPosition()](float way) {
    balloon->SetLocalPosition(home + Random::InsideUnitSphere().Normalized() *
                                         (ShakeStrength * (1 - way)));
  };
  return Keep(Animate(balloon, ShakeSeconds, shake, {.Ease = Ease::Linear}));
}

void FxCheersBalloonController::Swell() {
  _balloonMat->SetFloat("_Dithering", 0);
  Expand(*_maxExpansionScale * *_burstExpansionRatio, *_burstDuration, Ease::InOutQuart);
}

void FxCheersBalloonController::Dissolve() {
  // Lasts for what is left of the swelling, so both end together: a burst of 1 second with a delay
  // of 0.8 leaves 0.2 for the fade.
  FadeOut(_balloonMat, *_burstDuration - DissolveDelay(), Ease::OutExpo);
}

void FxCheersBalloonController::ShowText() {
  SceneObject* text = _textRenderer->Owner();
  const Vector3 scale = text->LocalScale(), place = text->LocalPosition();
  const Vector3 size = Vector3::One() * (*_textAppearSize * _currentExpansionRatio);
  // The curve alone shapes the growth, which is why its tween runs with a linear ease.
  const auto grow = [=, curve = *_textAppearCurve](float time) {
    text->SetLocalScale(Vector3::Lerp(scale, size, curve(time)));
  };
  const auto rise = [=](float way) {
    text->SetLocalPosition(place + Vector3{0, TextRise * way, 0});
  };
  Keep(Animate(text, *_disappearDelay, grow, {.Ease = Ease::Linear}));
  Keep(Animate(text, *_disappearDelay, rise, {.Ease = Ease::OutQuad}));
}

double FxCheersBalloonController::TextStay() const {
  // Counted from the moment the text appears. With a burst of 1, a dissolve delay of 0.8 and a
  // _disappearDelay of 2, it is 0.2 + 1.6 = 1.8 seconds, so the fade begins while the text is
  // still rising.
  return *_burstDuration - DissolveDelay() + *_disappearDelay * 0.8;
}

// The last to join is followed by the burst at once: its swelling must not outlast the burst's.
Tween FxCheersBalloonController::Expand(float target, double seconds, Ease ease) {
  if (!_balloonMat) return {};
  _expansion.Stop();
  const auto set = [material = _balloonMat](float value) { material->SetFloat(Expansion, value); };
  // Starts from the value that the material has now, so a new target takes over from a stopped
  // tween without a jump.
  return _expansion = Keep(
             Animate(this, _balloonMat->GetFloat(Expansion), target, seconds, set, {.Ease = ease}));
}

Tween FxCheersBalloonController::FadeOut(std::shared_ptr<Material> material, double seconds,
                                         Ease ease) {
  // Reads the colour anew at each step and changes only its alpha.
  const auto set = [material](float alpha) {
    material->SetMainColor(material->MainColor().WithAlpha(alpha));
  };
  return Keep(Animate(this, material->MainColor().A, 0.f, seconds, set, {.Ease = ease}));
}

Tween FxCheersBalloonController::Keep(Tween tween) {
  // Finished tweens are dropped at each addition; otherwise the list would grow with every burst.
  std::erase_if(_tweens, [](const Tween& each) { return !each.IsRunning(); });
  return _tweens.emplace_back(tween);
}

void FxCheersBalloonController::StopTweens() {
  // The list is emptied before the first tween is stopped, so the loop stays valid even if
  // stopping one leads to a new Keep.
  for (Tween& tween : std::exchange(_tweens, {})) tween.Stop();
}

}  // namespace Zorvan
