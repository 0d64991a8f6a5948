#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// A strand of a timeline; a group holds others.
struct TimelineTrack {
  std::string Name;
  std::vector<TimelineTrack> Children;
};

struct TimelineAsset {
  std::vector<TimelineTrack> RootTracks;
};

namespace TimelineUtil {

// The first track of this name, each before those that it holds; none when there is none.
inline const TimelineTrack* FindTrackByName(std::span<const TimelineTrack> tracks,
                                            std::string_view name) {
  for (const TimelineTrack& track : tracks) {
    if (track.Name == name) return &track;
    if (const TimelineTrack* found = FindTrackByName(track.Children, name)) return found;
  }
  return nullptr;
}

inline const TimelineTrack* GetTrackByName(const TimelineAsset& timeline, std::string_view name) {
  return FindTrackByName(timeline.RootTracks, name);
}

}  // namespace TimelineUtil

}  // namespace Zorvan
