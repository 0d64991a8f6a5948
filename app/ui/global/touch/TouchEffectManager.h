#pragma once

#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class TapEffect;

// Marks every point where a finger touches the screen. It lies on a canvas above all others.
class TouchEffectManager : public Component {
 public:
  static constexpr std::size_t EFFECT_MAX_COUNT = 10;

  void Initialize();
  void SetVisible(bool isVisible) { _isShow = isVisible; }
  void OnClick(Vector2 pointer);

 private:
  Task<> PlayTapEffectAsync(Vector2 pointer, CancelToken token);
  TapEffect* TakeEffect();

  bool _isShow = true;
  std::vector<Ref<TapEffect>> _pool;
};

}  // namespace Zorvan
