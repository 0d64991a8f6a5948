/*
 * Draws the world once more with a short-lived copy of the camera into a texture larger than the
 * photo, lays the canvas over it and reads the result back later. The world is submitted first, so
 * that the canvas ends up on top. Scaling down to the photo's size is left to a worker, as it
 * would hold up the calling thread.
 */
#include "app/media/photos/PhotoShot.h"

#include <algorithm>

#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraCanvas.h"
#include "engine/render/LatePicture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float LongSide = 1920;
// Drawn along each side of a pixel, which smooths all edges.
constexpr float Samples = 1.5f;
// Things in the background keep their shapes in a picture that is looked at closely.
constexpr float Detail = 3;

struct PhotoSize {
  int Width, Height;
};

// Whole blocks of the album's format.
PhotoSize SizeFor(const Screen& screen) {
  const auto width = static_cast<float>(screen.Width()),
             height = static_cast<float>(screen.Height());
  // Small screens are enlarged and none is shrunk: 1280 x 720 gets scale 1.5 and gives 1920 x
  // 1080, while 2436 x 1125 keeps scale 1 and gives 2436 x 1124.
  const float scale = std::max(LongSide / std::max(width, height), 1.f);
  const auto side = [&](float pixels) {
    return std::max(static_cast<int>(pixels * scale) / 4 * 4, 4);
  };
  return {side(width), side(height)};
}

}  // namespace

Task<std::shared_ptr<Texture>> TakePhotoAsync(Ref<Camera> camera, Ref<Canvas> over) {
  const PhotoSize size = SizeFor(Screen::Current());
  const auto target = RenderTexture::Create(static_cast<int>(size.Width * Samples),
                                            static_cast<int>(size.Height * Samples));
  {
    SceneObject* object = SceneObject::Create("Photo");
    object->Tag = camera->Owner()->Tag;
    const AtEnd removed([object] { Destroy(object); });
    object->SetPositionAndRotation(camera->Owner()->Position(), camera->Owner()->Rotation());
    auto* eye = object->Add<Camera>();
    eye->Settings() = camera->Settings();
    eye->Target = target;
    auto* canvas = over->Owner()->GetOrAdd<CameraCanvas>();
    // Both guards run at the end of this block, before the wait below: the canvas lets go of the
    // camera first, then the camera is destroyed.
    const AtEnd returned([canvas] { canvas->SetCamera(nullptr); });
    canvas->SetCamera(eye);
    target->Submit(FrameRecorder::Record(*eye, {.Detail = Detail}));
    CameraCanvas::LayOver(*eye);
  }
  const std::shared_ptr<Texture> large = co_await ReadLater(target);
  co_return co_await OnWorker([large, size] { return large->Scaled(size.Width, size.Height); });
}

}  // namespace Zorvan
