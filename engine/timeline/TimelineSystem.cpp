/*
 * Moves the playing timelines on once in each animation phase, by the real time since the last
 * turn. It first collects the due players and sorts them by depth, so that an outer one runs
 * before those its clips started. The round counter goes up after each turn and tells whether a
 * player was set since the last one.
 */
#include "engine/timeline/TimelineSystem.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/Guard.h"
#include "engine/timeline/TimelinePlayer.h"

namespace Zorvan {

namespace {

// What has lost its way in a circle is as deep as it gets.
constexpr int DeepestTimeline = 16;

double RealTimeOnGrid() {
  return TimelineAsset::OnGrid(App::Current().Time().RealTime());
}

}  // namespace

TimelineSystem& TimelineSystem::Current() {
  static AppStatic<TimelineSystem> system;
  return *system;
}

// After everything that code moves, and before the animators pose what has been shown.
TimelineSystem::TimelineSystem() : _lastTime(RealTimeOnGrid()) {
  App::Current().OnPhase(FramePhase::Animation, [this] { MoveAllOn(); });
}

void TimelineSystem::SkipTime() {
  _lastTime = RealTimeOnGrid();
}

int TimelineSystem::DepthOf(const TimelinePlayer& player) {
  int depth = 0;
  // The limit ends the walk where players have started each other in a circle.
  for (const TimelinePlayer* outer = player._outer; outer && depth < DeepestTimeline;
       outer = outer->_outer) {
    ++depth;
  }
  return depth;
}

void TimelineSystem::MoveAllOn() {
  const double now = RealTimeOnGrid();
  const double seconds = now - std::exchange(_lastTime, now);
  // Clips may start, stop or destroy players, so the turn runs over a list of its own and checks
  // each entry again before its call.
  std::vector<std::pair<int, Ref<TimelinePlayer>>> due;
  Players.ForEach([&](TimelinePlayer& player) {
    if (player._hasBegun && player.IsPlaying()) due.emplace_back(DepthOf(player), &player);
  });
  // Stable, so players of equal depth keep the order of the list.
  std::ranges::stable_sort(due, {}, [](const auto& one) { return one.first; });
  for (const auto& [depth, player] : due) {
    if (!player || !player->IsPlaying() || !player->IsActiveAndEnabled()) continue;
    _movingOn = player;
    // A player started or set in this round shows its time as it is; the elapsed seconds count
    // from the next turn.
    RunGuarded([&] { player->MoveOn(player->_setInRound == _round ? 0 : seconds); });
  }
  _movingOn = nullptr;
  ++_round;
}

}  // namespace Zorvan
