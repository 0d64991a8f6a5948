/*
 * Adds a finish to a plain progress fill: when it first becomes full, the bar bounces and a spark
 * flies from each end. The sparks are built in advance and stay hidden until then, so BuildParts
 * has to run before the bar fills up.
 */
#include "app/ui/progress/LoadingProgressBar.h"

#include "app/ui/animation/UiAnimation.h"
#include "app/ui/progress/LoadingEndEffect.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tween.h"

namespace Zorvan {

void LoadingProgressBar::BuildParts() {
  ProgressFill::BuildParts();
  if (!_sparks.empty()) return;
  for (const bool isRight : {false, true}) {
    SceneObject* spark = CreateUi("Spark", Owner());
    // Places the sparks 24 units outside the left and right ends.
    RectTransform::Of(spark)->Pin({isRight ? 1.f : 0.f, 0.5f}, {isRight ? 24.f : -24.f, 0},
                                  {40, 40});
    spark->SetActive(false);
    auto* effect = spark->Add<LoadingEndEffect>();
    effect->IsRight = isRight;
    effect->BuildParts();
    _sparks.push_back(effect);
  }
}

void LoadingProgressBar::SetProgress(float value) {
  SetValue(value);
  // A value below 1 returns before the flag is touched. Of 0.5, 1 and 1, only the second starts
  // the effect.
  if (Value() < 1 || std::exchange(_hasSparked, true)) return;
  DoLoadingEndEffectAsync().Forget();
}

Task<> LoadingProgressBar::DoLoadingEndEffectAsync() {
  PlaySe(Se::Ok);
  SceneObject* bar = Owner();
  // Each factor applies to this first size, so the last step brings back exactly the scale that
  // the bar had.
  const Vector3 size = bar->LocalScale();
  const auto scaleTo = [=, this](float factor) {
    return Animate(this, bar->LocalScale(), size * factor, UiAnimation::ClickAnimationTime / 2,
                   [bar](Vector3 scale) { bar->SetLocalScale(scale); })
        .Wait();
  };
  co_await scaleTo(0.95f);
  co_await scaleTo(1.05f);
  for (const Ref<LoadingEndEffect>& spark : _sparks) {
    spark->SetActive(true);
    spark->SparkAsync().Forget();
  }
  co_await scaleTo(1);
}

}  // namespace Zorvan
