#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/math/Curve.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// The balloon of a group emote: it swells with each who joins in and bursts into confetti and a
// cheer. "effect/cheers_balloon" is one.
class FxCheersBalloonController : public Component {
 public:
  void SetExpansionRatio(float ratio, bool isAnim);
  // Ends when the last confetti is down. A cancelled token ends it early, with all that moves.
  Task<> StartBurstAsync(float ratio, CancelToken token = {});
  void StartBurstShopPreview();
  void SetParticleBurstRatio(float ratio);
  void Reset();
  void AppearBallon();

 private:
  void OnCreate() override;
  void OnFirstFrame() override { AppearBallon(); }

  Task<> BurstAsync(CancelToken token);
  Task<> BurstForShopAsync();
  Tween Shake();
  void Swell();
  void Dissolve();
  void ShowText();
  Tween Expand(float target, double seconds, Ease ease);
  Tween FadeOut(std::shared_ptr<Material> material, double seconds, Ease ease = Ease::Default);
  Tween Keep(Tween tween);
  void StopTweens();
  double DissolveDelay() const { return *_burstDuration * *_dissolveDelayRate; }
  double TextStay() const;

  ELEMENT(Renderer, _balloonRenderer);
  ELEMENT(Renderer, _textRenderer);
  ELEMENT(ParticleSystem, _expansionFx);
  TUNED(float, _maxExpansionScale, 3);
  TUNED(float, _burstDuration, 0.2f);
  TUNED(float, _dissolveDelayRate, 0.7f);
  TUNED(float, _burstExpansionRatio, 3);
  TUNED(float, _textAppearSize, 1);
  TUNED(Curve, _textAppearCurve, Curve::Linear(0, 0, 1, 1));
  TUNED(float, _disappearDelay, 2);

  std::shared_ptr<Material> _balloonMat, _textMat;
  std::vector<Tween> _tweens;
  Tween _expansion;
  float _currentExpansionRatio = 0;
  int _defaultCrackerCount = 0;
  float _defaultCrackerSizeMax = 0;
  float _defaultCrackerSpeedMax = 0;
};

}  // namespace Zorvan
