#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Component.h"
#include "engine/render/frame/PaintedRect.h"

namespace Zorvan {

class Camera;
class Canvas;
class RenderTexture;
struct Frame;

// Takes the canvas of its object off the screen and into a camera's target, which it fills as it
// did the screen, and where it takes no touches. There it lies over what all cameras draw, in
// whichever order they do. Without a camera, or a target, the canvas is on the screen.
//   camera->Target = RenderTexture::Create(1024, 512);
//   canvas->Owner()->GetOrAdd<CameraCanvas>()->SetCamera(camera);
//   CameraCanvas camera=eye resolution=1024,512   (in a thing, with `object x ui=KEY` below it)
class CameraCanvas final : public Component {
 public:
  // What a canvas is drawn into; none for the screen.
  static RenderTexture* TargetOf(const Canvas& canvas);
  // After a camera has drawn into its target.
  static void LayOver(const Camera& camera);

  Ref<Camera> GetCamera() const { return _camera; }
  void SetCamera(Ref<Camera> camera);
  Canvas* GetCanvas() const;

 private:
  void OnEnabled() override;
  void OnLateFrame() override;
  void OnDisabled() override;
  void Fit() const;
  std::shared_ptr<Frame> Record(const RenderTexture& target);

  Ref<Camera> _camera;
  PaintedRect _painted;
  // The frame in which its camera drew last.
  std::int64_t _drawnAt = -1;
};

}  // namespace Zorvan
