/*
 * Plays the purification as two coroutines side by side: one changes the materials and publishes
 * the two streams, the other raises and lowers the light. With the default tuning the colours
 * change from second 3 to 5 and the fade runs from 8 to 10, each end being published. The light
 * reaches its height after 1 second and sinks from 4 to 6. Both coroutines hang on the component's
 * life token.
 */
#include "app/events/halloween/zombie/FxVanishController.h"

#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/render/BlobShadow.h"

namespace Zorvan {

namespace {

constexpr float CutSeconds = 0.5f, RiseSeconds = 1, SinkSeconds = 2;
constexpr float ShadowOpacity = 0.42f;

}  // namespace

void FxVanishController::Play(SceneObject* targetCharacterRoot, SceneObject* shadowSpawnTrans) {
  // The effect stands at height 0, whatever the height of the character.
  Owner()->SetPosition(targetCharacterRoot->Position().WithY(0));
  if (shadowSpawnTrans) _shadowConstraint->Follow(shadowSpawnTrans);
  ChangeAsync(RenderersOf(*targetCharacterRoot), LifeToken()).Forget();
  ShineAsync(LifeToken()).Forget();
  _rootParticle->Play();
}

FxVanishController::RendererList FxVanishController::RenderersOf(const SceneObject& root) {
  const std::vector<Renderer*> renderers = root.AllInChildren<Renderer>();
  // Kept as Refs because a renderer may be gone by the time the waits are over.
  return {renderers.begin(), renderers.end()};
}

// The list is taken by value: Play passes a temporary and doesn't wait, so a reference would
// dangle after the first suspension.
Task<> FxVanishController::ChangeAsync(RendererList renderers, CancelToken token) {
  co_await Delay(_fadeBeginTime, token);
  SetMapRatio(renderers, 1, _texAnimDuration);
  co_await Delay(_texAnimDuration, token);
  _texTransformed.Publish();
  co_await Delay(_vanishBeginMagine, token);
  SetFadeRatio(renderers, 0, _texAnimDuration);
  co_await Delay(_texAnimDuration, token);
  _fxFinished.Publish();
}

Task<> FxVanishController::ShineAsync(CancelToken token) {
  const auto shine = [this](float intensity) { _light->Intensity = intensity; };
  co_await Animate(this, _light->Intensity, *_lightIntensity, RiseSeconds, shine).Wait(token);
  co_await Delay(_fadeBeginTime, token);
  // The light is checked again after the waits. Nobody waits for the sinking.
  if (_light) Animate(this, _light->Intensity, 0.f, SinkSeconds, shine);
}

void FxVanishController::SetMapRatio(const RendererList& renderers, float endValue,
                                     float duration) {
  Change(renderers, "_MapRatio", endValue, duration, Ease::InQuad);
}

void FxVanishController::SetFadeRatio(const RendererList& renderers, float endValue,
                                      float duration) {
  // The dither runs the other way: a fade to 0 takes it to 1, and within half a second, while
  // `_FadeRatio` takes the full duration. Blob shadows go to 0.42 * 0 = 0, or back to 0.42 on
  // Reset.
  Change(renderers, "_ClipDither", 1 - endValue, CutSeconds, Ease::Default);
  Change(renderers, "_FadeRatio", endValue, duration, Ease::Default);
  for (const Ref<Renderer>& renderer : renderers) {
    auto* shadow = dynamic_cast<BlobShadow*>(renderer.Get());
    if (!shadow) continue;
    Animate(shadow, shadow->Opacity, ShadowOpacity * endValue, duration,
            [shadow](float opacity) { shadow->Opacity = opacity; });
  }
}

void FxVanishController::Change(const RendererList& renderers, std::string_view property,
                                float endValue, float duration, Ease ease) {
  for (const Ref<Renderer>& renderer : renderers) {
    if (!renderer) continue;
    for (const std::shared_ptr<Material>& material : renderer->OwnMaterials()) {
      if (!material) continue;
      // The tween holds the material by shared_ptr, but the property only as a view, so callers
      // must pass names that outlive it, such as literals.
      Animate(this, material->GetFloat(property), endValue, duration,
              [material, property](float value) { material->SetFloat(property, value); },
              {.Ease = ease});
    }
  }
}

void FxVanishController::Reset(SceneObject* targetCharacterRoot) {
  const RendererList renderers = RenderersOf(*targetCharacterRoot);
  // Runs back over `_texAnimDuration`, not at once.
  SetFadeRatio(renderers, 1, _texAnimDuration);
  SetMapRatio(renderers, 0, _texAnimDuration);
}

}  // namespace Zorvan
