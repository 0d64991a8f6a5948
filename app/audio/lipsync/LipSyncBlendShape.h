#pragma once

#include <array>

#include "app/audio/lipsync/MouthShapes.h"

namespace Zorvan {

struct LipSyncResult;

// Shapes the mouth on its object after what a PhonemeLipSync hears.
class LipSyncBlendShape : public Component {
 public:
  explicit LipSyncBlendShape(SkinnedMeshRenderer* mouth) : _mouth{mouth} {}

  void OnLipSyncUpdate(const LipSyncResult& result);

 protected:
  void OnLateFrame() override;
  void OnDisabled() override;

 private:
  MouthShapes::Renderers _mouth;
  std::array<float, MouthShapes::Count> _targets{}, _weights{};
};

}  // namespace Zorvan
