#pragma once

#include <optional>

#include "app/core/util/TransformPoint.h"
#include "app/economy/rewards/LotteryFxAnimEventReceiver.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// Shows what somebody has drawn, where it was drawn: it appears, stays and fades out.
//   co_await LotteryFxController::PresentAsync(rate.EffectAssetId, rate.Duration, npc, token);
// does all of it. Whoever makes the object himself calls Play at once, Stop when its time is over,
// and destroys it after OnFxFinished.
class LotteryFxController : public Component {
 public:
  // Ends with the effect's time; what is seen then fades out and goes by itself. With a place it
  // stands there in the world, else where its parent is. Cancelling only keeps it from beginning.
  static Task<> PresentAsync(std::string effectAssetId, std::int32_t milliseconds,
                             SceneObject* parent, CancelToken token = {},
                             std::optional<TransformPoint> place = {});

  void Play();
  void Stop();
  Stream<Unit>& OnFxFinished() { return _onFxFinished; }

 protected:
  void OnFirstFrame() override;

 private:
  using Materials = std::vector<std::shared_ptr<Material>>;

  void OnFxStart();
  void OnFxEnd();
  Task<> FinishAsync(double seconds);
  void AppearResultMesh(float alpha, double duration, double delay);
  void AppearFxMesh(float alpha, double duration, double delay);
  void Appear(const Materials& materials, float alpha, double duration, double delay);
  void FadeLight(float intensity);

  TUNED(std::string, _defaultClipIn, "LotteryIn");
  TUNED(std::string, _defaultClipLoop, "LotteryLoop");
  TUNED(std::string, _defaultClipOut, "LotteryOut");
  ELEMENT(Animator, _animator);
  ELEMENT(LotteryFxAnimEventReceiver, _animEvent);
  TUNED(std::shared_ptr<AnimationClip>, _clipIn, nullptr);
  TUNED(std::shared_ptr<AnimationClip>, _clipLoop, nullptr);
  TUNED(std::shared_ptr<AnimationClip>, _clipOut, nullptr);
  OPTIONAL_ELEMENT(Renderer, _resultMesh);
  OPTIONAL_ELEMENT(ParticleSystem, _fxParticle);
  OPTIONAL_ELEMENT_LIST(Renderer, _fxRendererList);
  OPTIONAL_ELEMENT(Light, _fxLight);
  TUNED(float, _fadeDuration, 0.5f);
  TUNED(float, _fxFadeDuration, 0.5f);
  TUNED(float, _fxLightDuration, 1);

  Materials _resultMats;
  Materials _fxMats;
  Subject<Unit> _onFxFinished;
  float _tmpLightIntensity = 1;
  std::vector<Tween> _fades;
  Tween _lightFade;
};

}  // namespace Zorvan
