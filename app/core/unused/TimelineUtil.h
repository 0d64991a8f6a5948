#pragma once

#include "engine/timeline/TimelineAsset.h"

namespace Zorvan::TimelineUtil {

// The first track of this name, each before those that it holds; none when there is none.
inline const TimelineTrack* FindTrackByName(
    const std::vector<std::shared_ptr<TimelineTrack>>& tracks, std::string_view name) {
  for (const std::shared_ptr<TimelineTrack>& track : tracks) {
    if (track->Name == name) return track.get();
    if (const TimelineTrack* found = FindTrackByName(track->Children, name)) return found;
  }
  return nullptr;
}

inline const TimelineTrack* GetTrackByName(const TimelineAsset& timeline, std::string_view name) {
  return FindTrackByName(timeline.RootTracks, name);
}

}  // namespace Zorvan::TimelineUtil
