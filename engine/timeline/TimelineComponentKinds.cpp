/*
 * Registers the player under its name with a timeline and two flags as fields. A copied player
 * shares the original's timeline.
 */
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/EngineKinds.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

void AddTimelineKinds() {
  ComponentKinds::Add<TimelinePlayer>("TimelinePlayer")
      .With<std::shared_ptr<TimelineAsset>>(
          "timeline",
          [](TimelinePlayer& player, auto timeline) { player.SetTimeline(std::move(timeline)); })
      .Field("loop", &TimelinePlayer::Loops)
      .Field("play", &TimelinePlayer::PlaysOnStart)
      .OnCopy([](TimelinePlayer& copy, const TimelinePlayer& original, const CloneMap&) {
        // SetTimeline also drops any graph, so the copy builds its own and carries over neither
        // time nor bindings.
        copy.SetTimeline(original.Timeline());
      });
}

}  // namespace Zorvan
