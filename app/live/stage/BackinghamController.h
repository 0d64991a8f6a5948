#pragma once

#include "app/live/effects/FFTHelper.h"
#include "app/live/stage/LyricEffect.h"
#include "app/live/stage/LyricObject.h"
#include "engine/render/MeshRenderer.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

// Spells the words of a programme in the air, in time with it and in motion with its music.
class BackinghamController : public Component {
 public:
  static void RegisterKind();

  // Where the letters come from, which may have moved.
  void SetLayoutPoint();
  // -1, the present one and what is not in the list change nothing.
  void SetMesh(int index);

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;
  void OnPhysicsStep() override;

 private:
  float Seconds() const { return static_cast<float>(_playableDir->Time()); }
  void ShowTime();

  ELEMENT(TimelinePlayer, _playableDir);
  std::shared_ptr<LyricObject> _lyricObject;
  ELEMENT_LIST(SceneObject, _emitters, 0);
  OPTIONAL_ELEMENT_LIST(MeshRenderer, _textMeshes);
  TUNED(int, _textMeshIndex, 0);
  ELEMENT(FFTHelper, _fft);
  ELEMENT(LyricEffect, _lyricEffect);

  // Whoever comes in mid-song sees no letters from before.
  float _beginTime = 0;
  int _meshIndex = -1;
  bool _hasBegun = false;
};

}  // namespace Zorvan
