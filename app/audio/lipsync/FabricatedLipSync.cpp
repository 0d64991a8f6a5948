/*
 * Moves a mouth without any sound to go by: while it is enabled, random blend shapes fade one
 * after another. AddTo finds the meshes and leaves it off, and SetSpeaking turns it on and off.
 */
#include "app/audio/lipsync/FabricatedLipSync.h"

#include <algorithm>

#include "app/ui/settings/quality/QualityManager.h"
#include "engine/core/App.h"
#include "engine/math/Random.h"

namespace Zorvan {

FabricatedLipSync::Expression FabricatedLipSync::Expression::Fabricate() {
  // Each shape starts strong and ends weak. The duration is well above zero because OnLateFrame
  // divides by it.
  return {.Shape = Random::Range(0, BlendShapeCount),
          .Start = static_cast<float>(Random::Range(60, 100)),
          .End = static_cast<float>(Random::Range(10, 40)),
          .Duration = Random::Range(0.1f, 0.5f)};
}

FabricatedLipSync* FabricatedLipSync::AddTo(SceneObject& body) {
  auto* lips = body.Add<FabricatedLipSync>();
  lips->Initialize(MouthShapes::Of(body));
  lips->SetEnabled(false);
  return lips;
}

void FabricatedLipSync::SetSpeaking(bool isSpeaking) {
  // The setting is read only here, so a change to it counts from the next call.
  SetEnabled(isSpeaking && QualityManager::Current().LipSyncSetting.IsOn());
}

void FabricatedLipSync::OnLateFrame() {
  if (_skinnedMeshRenderers.empty()) return;
  if (_expression.IsFinished()) _expression = Expression::Fabricate();
  _expression.Progress += static_cast<float>(App::Current().Time().Delta());
  // From 80 to 20 over 0.4 s, the weight after 0.1 s is 65; the limit keeps a long frame from
  // overshooting the end.
  const float part = std::min(_expression.Progress / _expression.Duration, 1.f);
  MouthShapes::Set(_skinnedMeshRenderers, _expression.Shape,
                   std::lerp(_expression.Start, _expression.End, part));
}

}  // namespace Zorvan
