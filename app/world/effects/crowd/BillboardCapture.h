#pragma once

#include "app/world/effects/crowd/Crowd.h"
#include "engine/assets/Element.h"
#include "engine/render/Camera.h"

namespace Zorvan {

// How the views of a crowd's body lie in an atlas of billboards, for the tool that takes them.
class BillboardCapture : public Component {
 public:
  // Views along each edge of the atlas.
  int EdgeCount() const;
  IntPair FrameUnitSize() const;
  Vector2 CaptureTexCoordScale() const;
  Vector2 OutputTexCoordScale() const;

 private:
  TUNED(IntPair, _outputSize, IntPair{1024, 1024});
  TUNED(int, _sliceCount, 16);
  OPTIONAL_ELEMENT_LIST(SceneObject, _targetObjects);
  OPTIONAL_ELEMENT(Camera, _captureCam);
  TUNED(std::string, _saveDirectory, "");
  TUNED(float, _camDistance, 0);
  TUNED(float, _captureHeight, 0);
  TUNED(int, _captureFormat, 0);
  // The sizes of the tool's three targets.
  TUNED(IntPair, _captureRenderTex, IntPair{});
  TUNED(IntPair, _outputRenderTex, IntPair{});
  TUNED(IntPair, _unitOutputRenderTex, IntPair{});
};

}  // namespace Zorvan
