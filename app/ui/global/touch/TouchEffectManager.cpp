/*
 * Plays a tap effect wherever a finger comes down. Effects are taken from a pool, or created when
 * it is empty, and go back once they have played, so quick taps can overlap.
 */
#include "app/ui/global/touch/TouchEffectManager.h"

#include "app/ui/global/touch/TapEffect.h"
#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"

namespace Zorvan {

void TouchEffectManager::Initialize() {
  Input::Current().OnFingerDown().Subscribe(this, [this](Vector2 pointer) { OnClick(pointer); });
}

void TouchEffectManager::OnClick(Vector2 pointer) {
  if (IsActive() && _isShow) PlayTapEffectAsync(pointer, LifeToken()).Forget();
}

Task<> TouchEffectManager::PlayTapEffectAsync(Vector2 pointer, CancelToken token) {
  const Ref<TapEffect> effect = TakeEffect();
  effect->SetActive(true);
  effect->Owner()->SetPosition({pointer.X, pointer.Y, 0});
  co_await effect->PlayAsync(token);

  effect->SetActive(false);
  // Limits the idle effects, not those that play: when twelve end together with the pool empty,
  // ten are kept and two destroyed.
  if (_pool.size() < EFFECT_MAX_COUNT) {
    _pool.push_back(effect);
  } else {
    Destroy(effect->Owner());
  }
}

TapEffect* TouchEffectManager::TakeEffect() {
  if (_pool.empty()) return CreateUi("TapEffect", Owner())->Add<TapEffect>();
  TapEffect* effect = _pool.back();
  _pool.pop_back();
  return effect;
}

}  // namespace Zorvan
