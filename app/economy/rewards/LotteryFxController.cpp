/*
 * Plays a remote effect for a draw: PresentAsync creates it, starts it, waits and stops it, and
 * its subscription destroys the object when the fade-out has ended. Play pulls an animator trigger
 * and raises the light, Stop pulls a trigger and no more; meshes and particles follow when the
 * clips send their start and end events. Fades of both meshes share _fades, while the light has a
 * tween of its own.
 */
#include "app/economy/rewards/LotteryFxController.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"

namespace Zorvan {

Task<> LotteryFxController::PresentAsync(std::string effectAssetId, std::int32_t milliseconds,
                                         SceneObject* parent, CancelToken token,
                                         std::optional<TransformPoint> place) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const Ref<SceneObject> object =
      place ? co_await assets.InstantiateAsync(effectAssetId, *place, parent, token)
            : co_await assets.InstantiateAsync(effectAssetId, parent, token);
  const Ref<LotteryFxController> effect = object->Get<LotteryFxController>();
  effect->OnFxFinished().Subscribe(effect.Get(), [object] { Destroy(object.Get()); });
  effect->Play();
  // 1500 gives 1.5 seconds. The token isn't passed, so once playing the effect runs its full time.
  co_await Delay(milliseconds / 1000.0);
  // The object may have been destroyed during the wait.
  if (effect) effect->Stop();
}

void LotteryFxController::OnFirstFrame() {
  _animator->OverrideClip(*_defaultClipIn, *_clipIn);
  _animator->OverrideClip(*_defaultClipLoop, *_clipLoop);
  _animator->OverrideClip(*_defaultClipOut, *_clipOut);
  if (_fxParticle) _fxParticle->Stop();
  if (_resultMesh) _resultMats = _resultMesh->OwnMaterials();
  for (const Ref<Renderer>& renderer : _fxRendererList) {
    const Materials& own = renderer->OwnMaterials();
    _fxMats.insert(_fxMats.end(), own.begin(), own.end());
  }
  AppearResultMesh(0, 0, 0);
  AppearFxMesh(0, 0, 0);
  if (_fxLight) _tmpLightIntensity = std::exchange(_fxLight->Intensity, 0.0f);
  _animEvent->OnFxStartObservable().Subscribe(this, [this] { OnFxStart(); });
  _animEvent->OnFxEndObservable().Subscribe(this, [this] { OnFxEnd(); });
}

void LotteryFxController::Play() {
  _animator->SetTrigger("StartMotion");
  FadeLight(_tmpLightIntensity);
}

void LotteryFxController::Stop() {
  _animator->SetTrigger("EndMotion");
}

void LotteryFxController::OnFxStart() {
  constexpr double FxDelay = 0.5;
  if (_fxParticle) _fxParticle->Play();
  AppearResultMesh(1, *_fadeDuration, 0);
  // With the default durations the effect meshes begin half a second after the result and are full
  // after one.
  AppearFxMesh(1, *_fxFadeDuration, FxDelay);
}

void LotteryFxController::OnFxEnd() {
  // A fade from OnFxStart that is still waiting or running would write the same alpha and bring
  // the mesh back.
  for (Tween& fade : std::exchange(_fades, {})) fade.Stop();
  AppearResultMesh(0, *_fadeDuration, 0);
  AppearFxMesh(0, *_fxFadeDuration, 0);
  FadeLight(0);
  double seconds = *_fadeDuration;
  if (_fxParticle) {
    _fxParticle->Stop();
    // Replaces the fade time: particles already out have to live to their end before the object
    // goes.
    seconds = _fxParticle->LongestStartLifetime();
  }
  FinishAsync(seconds).Forget();
}

Task<> LotteryFxController::FinishAsync(double seconds) {
  co_await Delay(seconds, LifeToken());
  _onFxFinished.Publish();
}

void LotteryFxController::AppearResultMesh(float alpha, double duration, double delay) {
  Appear(_resultMats, alpha, duration, delay);
}

void LotteryFxController::AppearFxMesh(float alpha, double duration, double delay) {
  Appear(_fxMats, alpha, duration, delay);
}

void LotteryFxController::Appear(const Materials& materials, float alpha, double duration,
                                 double delay) {
  for (const std::shared_ptr<Material>& material : materials) {
    const Color color = material->MainColor();
    // Starts from the alpha of this moment, so a mesh caught at 0.4 fades from 0.4 to 0. The
    // lambda holds the shared pointer and so keeps the material alive.
    _fades.push_back(Animate(this, color.A, alpha, duration,
                             [=](float now) { material->SetMainColor(color.WithAlpha(now)); },
                             {.Delay = delay}));
  }
}

void LotteryFxController::FadeLight(float intensity) {
  if (!_fxLight) return;
  _lightFade.Stop();
  // Play comes before the first frame, which puts the light out.
  _lightFade = Animate(
      this, *_fxLightDuration,
      [light = _fxLight.Get(), from = std::optional<float>(), intensity](float way) mutable {
        // The start value is read at the first step and then kept. From 2 to 0, halfway gives 1.
        if (!from) from = light->Intensity;
        light->Intensity = Math::Lerp(*from, intensity, way);
      });
}

}  // namespace Zorvan
