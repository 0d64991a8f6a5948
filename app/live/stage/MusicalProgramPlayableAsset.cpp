/*
 * Ties a clip in a show's timeline to the behaviour that plays its song: the fields registered
 * here fill the asset, and CreatePlayable passes them on.
 */
#include "app/live/stage/MusicalProgramPlayableAsset.h"

#include "app/live/stage/MusicalProgramPlayableBehaviour.h"
#include "engine/scene/Thing.h"
#include "engine/timeline/TimelineKinds.h"

namespace Zorvan {

namespace {

// Adds nothing, but gives programmes a track type of their own to register.
class MusicalProgramTrack : public TimelineTrackOf<SceneObject> {};

}  // namespace

void MusicalProgramPlayableAsset::RegisterKind() {
  using Self = MusicalProgramPlayableAsset;
  TimelineKinds::Add<MusicalProgramTrack, Self>("programme")
      .Field("song", &Self::_musicalProgram)
      .Field("spawn", &Self::_spawnPosition)
      .Field("inactiveWhenPause", &Self::_inactiveWhenPause);
}

std::shared_ptr<PlayableBehaviour> MusicalProgramPlayableAsset::CreatePlayable(PlayableGraph& graph,
                                                                               SceneObject&) const {
  // Each call makes a new behaviour, while the thing is shared.
  return std::make_shared<MusicalProgramPlayableBehaviour>(graph.Player(), _musicalProgram,
                                                           _spawnPosition, _inactiveWhenPause);
}

}  // namespace Zorvan
