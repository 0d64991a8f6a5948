#pragma once

#include <string_view>
#include <vector>

#include "engine/animation/PositionConstraint.h"
#include "engine/assets/Element.h"
#include "engine/core/Ease.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// How a zombie is purified: light, then its true colours, and at last it fades away.
class FxVanishController : public Component {
 public:
  // It has its true colours.
  Stream<Unit>& TexTransformedObservable() { return _texTransformed; }
  Stream<Unit>& FxFinishedObservable() { return _fxFinished; }

  // The shadow follows the second, if there is one.
  void Play(SceneObject* targetCharacterRoot, SceneObject* shadowSpawnTrans);
  // As it was before.
  void Reset(SceneObject* targetCharacterRoot);

 protected:
  void OnCreate() override { _light->Intensity = 0; }

 private:
  using RendererList = std::vector<Ref<Renderer>>;

  static RendererList RenderersOf(const SceneObject& root);
  Task<> ChangeAsync(RendererList renderers, CancelToken token);
  Task<> ShineAsync(CancelToken token);
  void SetMapRatio(const RendererList& renderers, float endValue, float duration);
  void SetFadeRatio(const RendererList& renderers, float endValue, float duration);
  void Change(const RendererList& renderers, std::string_view property, float endValue,
              float duration, Ease ease);

  ELEMENT(ParticleSystem, _rootParticle);
  ELEMENT(PositionConstraint, _shadowConstraint);
  ELEMENT(Light, _light);
  TUNED(float, _lightIntensity, 1);
  TUNED(float, _fadeBeginTime, 3);
  TUNED(float, _texAnimDuration, 2);
  TUNED(float, _vanishBeginMagine, 3);
  Subject<> _texTransformed;
  Subject<> _fxFinished;
};

}  // namespace Zorvan
