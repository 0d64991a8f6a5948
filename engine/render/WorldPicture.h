#pragma once

#include <memory>
#include <vector>

namespace Zorvan {

class RenderTexture;
class Texture;
class Viewpoint;
struct RecordOptions;

// What the cameras without a target show on the screen, below all canvases. It is drawn when
// somebody asks for it.
//   if (WorldPicture::IsShown()) std::shared_ptr<Texture> world = WorldPicture::Current().Draw();
class WorldPicture {
 public:
  static WorldPicture& Current();
  // Whether any camera draws to the screen.
  static bool IsShown();
  // From where these cameras look.
  static std::vector<Viewpoint> Views();

  // The world as it is now, in the screen's size times the render scale.
  std::shared_ptr<Texture> Draw();
  // Only notes the draws, which is all of a picture's work that does not need the GPU. A canvas
  // that is new in the world may be missing for some frames, so that none takes too long. `share`
  // of the usual size is drawn.
  const std::shared_ptr<RenderTexture>& Record(float share = 1);

 private:
  const std::shared_ptr<RenderTexture>& Record(RecordOptions options);

  std::shared_ptr<RenderTexture> _target;
};

}  // namespace Zorvan
