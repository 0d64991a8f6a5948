#pragma once

#include "app/audio/lipsync/MouthShapes.h"

namespace Zorvan {

// Moves a mouth at random while it is enabled: from afar that passes for speech.
class FabricatedLipSync : public Component {
 public:
  static constexpr int BlendShapeCount = MouthShapes::Count;

  // For somebody without a voice session. The mouth is shut as yet.
  static FabricatedLipSync* AddTo(SceneObject& body);
  void Initialize(const MouthShapes::Renderers& targetRenderers) {
    _skinnedMeshRenderers = MouthShapes::Among(targetRenderers);
  }
  // It stays shut where the user wants no lip sync.
  void SetSpeaking(bool isSpeaking);

 protected:
  void OnLateFrame() override;
  void OnDisabled() override { MouthShapes::Close(_skinnedMeshRenderers); }

 private:
  // One vowel that opens wide and closes.
  struct Expression {
    int Shape = 0;
    float Start = 0, End = 0, Duration = 0, Progress = 0;

    static Expression Fabricate();
    bool IsFinished() const { return Duration <= Progress; }
  };

  MouthShapes::Renderers _skinnedMeshRenderers;
  Expression _expression;
};

}  // namespace Zorvan
