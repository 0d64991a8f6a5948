/*
 * Turns each stored quality choice into engine state. The base class subscribes ApplySetting to
 * the stored value, so a change made through SetValue ends in one of these overrides, which reads
 * Value() afresh and writes to the main camera, the first post volume or the current
 * RenderSettings. A camera, volume or bloom that is absent is passed over.
 */
#include "app/ui/settings/quality/QualitySetting.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "engine/render/PostVolume.h"
#include "engine/render/RenderSettings.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void FXAASetting::ApplySetting() {
  if (Camera* camera = Camera::Main()) {
    camera->Antialiasing = Value() == 0 ? Antialiasing::None : Antialiasing::Fxaa;
  }
}

void VisualEffectSetting::ApplySetting() {
  ApplyBloomActive(Value() == 1);
  ApplyDepthTextureSupport(Value() == 1);
}

void VisualEffectSetting::ApplyBloomActive(bool active) {
  PostVolume* volume = PostVolume::First();
  if (volume && volume->Bloom) volume->Bloom->IsActive = active;
}

void VisualEffectSetting::ApplyDepthTextureSupport(bool active) {
  RenderSettings::Current().SupportsDepthTexture = active;
}

void HDRSetting::ApplySetting() {
  RenderSettings::Current().SupportsHdr = Value() == 1;
}

// A value other than 0 and 1 leaves the frame rate as it was.
void FPSSetting::ApplySetting() {
  if (Value() == 0) RenderSettings::Current().TargetFrameRate = 30;
  if (Value() == 1) RenderSettings::Current().TargetFrameRate = 60;
}

void ResolutionSetting::ApplySetting() {
  // The longer side, however the screen lies.
  constexpr float Heights[] = {1920, 1280, 854};
  const Screen& screen = Screen::Current();
  const auto native = static_cast<float>(std::max({screen.Width(), screen.Height(), 1}));
  const std::int32_t value = Value();
  // On a screen 2560 long, choice 2 gives 1280 / 2560 = 0.5; on one 1280 long, choice 1 would give
  // 1.5 and is cut to 1. The 1 in the max above keeps the divisor from being zero.
  const float scale = value >= 1 && value <= 3 ? std::min(Heights[value - 1] / native, 1.f) : 1;

  RenderSettings::Current().RenderScale = scale;
  RenderSettings::Current().Globals.SetFloat("_ResolutionScale", scale);
  if (Camera* camera = Camera::Main()) camera->PostProcessing = true;
}

}  // namespace Zorvan
