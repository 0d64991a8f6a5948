#pragma once

#include "engine/math/Vector3.h"
#include "engine/timeline/TimelineAsset.h"

namespace Zorvan {

class Thing;

// A song or act in the timeline of a show:
//   programme Songs
//     clip at=0 length=182 song=@show/harbour_lights
class MusicalProgramPlayableAsset : public PlayableAsset {
 public:
  static void RegisterKind();

  std::shared_ptr<PlayableBehaviour> CreatePlayable(PlayableGraph& graph,
                                                    SceneObject& owner) const override;

 private:
  // A thing with a TimelinePlayer.
  std::shared_ptr<Thing> _musicalProgram;
  Vector3 _spawnPosition;
  bool _inactiveWhenPause = true;
};

}  // namespace Zorvan
