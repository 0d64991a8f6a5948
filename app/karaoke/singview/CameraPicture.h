#pragma once

#include <memory>

#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

class Camera;
class RenderTexture;

// What a camera sees, for a canvas. It is drawn on other threads, as often as these manage it,
// while the app goes on. On a clock that is stepped by hand it is that very moment.
//   _lyricImage->SetTexture(CameraPicture::Create(camera, 960, 540));
class CameraPicture : public IPictureSource, public std::enable_shared_from_this<CameraPicture> {
 public:
  // Transparent without a camera.
  static std::shared_ptr<Texture> Create(Ref<Camera> camera, int width, int height);
  CameraPicture(Ref<Camera> camera, int width, int height);
  ~CameraPicture() override;

  void ShowIn(Texture& texture) override;
  // Asked in each frame in which somebody may look.
  std::int64_t Moment() const override;

 private:
  struct Drawing;
  static Task<> DrawAsync(std::shared_ptr<Drawing> drawing);

  const std::shared_ptr<Drawing> _drawing;
};

}  // namespace Zorvan
