/*
 * Draws the cameras that have no target of their own into one shared texture. A call settles the
 * size, clears the texture, then records a frame for each such camera and submits it. Draw reads
 * the pixels back, while the public Record ends with the submitted frames. The texture is kept
 * between calls and is replaced when the size changes.
 */
#include "engine/render/WorldPicture.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float PixelsToUnveilInTime = 200'000;

}  // namespace

WorldPicture& WorldPicture::Current() {
  static AppStatic<WorldPicture> picture;
  return *picture;
}

bool WorldPicture::IsShown() {
  return std::ranges::any_of(RenderWorld::Current().Cameras, [](const Camera* camera) {
    return !camera->IsDestroyed() && !camera->Target;
  });
}

std::vector<Viewpoint> WorldPicture::Views() {
  std::vector<Viewpoint> views;
  for (const Camera* camera : RenderWorld::Current().CamerasInOrder()) {
    if (!camera->Target) views.push_back(Viewpoint::Of(*camera));
  }
  return views;
}

std::shared_ptr<Texture> WorldPicture::Draw() {
  return Record(RecordOptions())->ReadBack();
}

const std::shared_ptr<RenderTexture>& WorldPicture::Record(float share) {
  return Record({.Scale = share, .PixelsToUnveil = PixelsToUnveilInTime});
}

const std::shared_ptr<RenderTexture>& WorldPicture::Record(RecordOptions options) {
  // The setting is held between 0.1 and 1: at 0.5 and a share of 1, a screen of 1920 × 1080 gives
  // 960 × 540.
  float scale = std::clamp(RenderSettings::Current().RenderScale, 0.1f, 1.f) * options.Scale;
  const auto scaled = [&scale](int side) { return std::max(Math::RoundToInt(side * scale), 1); };
  const Screen& screen = Screen::Current();
  // A window that lies across several displays may be larger than any target.
  while (!RenderTexture::IsSize(scaled(screen.Width()), scaled(screen.Height()))) scale /= 2;
  const int width = scaled(screen.Width()), height = scaled(screen.Height());
  // The recorder sizes each camera's view by this too, so it must be the scale after any halving,
  // not the one asked for.
  options.Scale = scale;
  if (!_target || _target->Width() != width || _target->Height() != height) {
    _target = RenderTexture::Create(width, height);
  }
  _target->Clear();
  for (const Camera* camera : RenderWorld::Current().CamerasInOrder()) {
    if (!camera->Target) _target->Submit(FrameRecorder::Record(*camera, options));
  }
  return _target;
}

}  // namespace Zorvan
