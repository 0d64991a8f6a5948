/*
 * Animates a window as its base class opens and closes it. Opening lifts it into place from below;
 * closing shrinks and fades it. Each motion is a function of progress that PlayAsync drives on
 * unscaled time.
 */
#include "app/ui/panels/AnimatedWindowPanel.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {
constexpr float Rise = 48;
constexpr float Shrink = 0.06f;
}  // namespace

SceneObject* AnimatedWindowPanel::PartsRoot() { return Window()->Owner(); }

Task<> AnimatedWindowPanel::DoOpen(CancelToken token) {
  RectTransform* window = Window();
  co_await PlayAsync(
      Theme::Current().OpenSeconds,
      [window](float way) {
        // Starts 48 below: a way of 0.75 gives y = -12, and 1 gives 0.
        window->SetAnchoredPosition({0, -Rise * (1 - way)});
      },
      token);
}

Task<> AnimatedWindowPanel::DoClose(CancelToken token) {
  RectTransform* window = Window();
  CanvasGroup* group = Group();
  const float alpha = group->Alpha;
  co_await PlayAsync(
      Theme::Current().CloseSeconds,
      [=](float way) {
        window->Owner()->SetLocalScale(Vector3::One() * (1 - Shrink * way));
        group->Alpha = alpha * (1 - way);
      },
      token);
  // The next opening sets only the position, so the scale has to be whole again by then.
  window->Owner()->SetLocalScale(Vector3::One());
}

Task<> AnimatedWindowPanel::PlayAsync(double seconds, std::function<void(float)> show,
                                      CancelToken token) {
  // Sets the starting pose before the tween's first step.
  show(0);
  co_await Animate(this, seconds, std::move(show),
                   {.Ease = Ease::OutQuad, .Clock = TimeKind::Unscaled})
      .Wait(token);
  co_await NextFrame(token);
}

}  // namespace Zorvan
