#pragma once

#include <memory>

#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

class Camera;
class RenderTexture;

// What the camera before the words sees, for a canvas. It is drawn on other threads, as often as
// these manage it, while the app goes on. On a clock that is stepped by hand it is that very moment.
//   _lyricImage->SetTexture(LyricPicture::Create(camera));
class LyricPicture : public IPictureSource, public std::enable_shared_from_this<LyricPicture> {
 public:
  static constexpr int Width = 960, Height = 540;

  static std::shared_ptr<Texture> Create(Ref<Camera> camera);
  explicit LyricPicture(Ref<Camera> camera);
  ~LyricPicture() override;

  void ShowIn(Texture& texture) override;
  // Asked in each frame in which somebody may look.
  std::int64_t Moment() const override;

 private:
  struct Drawing;
  static Task<> DrawAsync(std::shared_ptr<Drawing> drawing);

  const std::shared_ptr<Drawing> _drawing;
};

}  // namespace Zorvan
