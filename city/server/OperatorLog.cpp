/*
 * Counts how often each text was noted and prints the count at growing intervals. Note prints a
 * new text at once; repeats wait until TellWhatCameAgain finds their pause over, so something has
 * to call that regularly. Tell is the one place that prints and sets the next pause.
 */
#include "city/server/OperatorLog.h"

#include <algorithm>
#include <ctime>

#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

using namespace std::chrono_literals;

constexpr auto FirstPause = 1min;
constexpr auto LongestPause = 24h;
constexpr std::size_t LongestThing = 300;

}  // namespace

// Repeats whose pause is not over yet would otherwise never be told.
OperatorLog::~OperatorLog() {
  for (auto& [thing, entry] : _entries) {
    if (entry.Times > entry.TimesTold) Tell(thing, entry);
  }
}

void OperatorLog::Note(std::string_view thing) {
  const std::lock_guard lock(_mutex);
  std::string text(thing.substr(0, LongestThing));
  // A full map counts every new text under this one shared entry.
  if (_entries.size() >= _mostThings && !_entries.contains(text)) text = "more than can be told";
  Entry& entry = _entries[text];
  if (++entry.Times == 1) Tell(text, entry);
}

void OperatorLog::TellWhatCameAgain() {
  const std::lock_guard lock(_mutex);
  for (auto& [thing, entry] : _entries) {
    if (entry.Times > entry.TimesTold && Clock::now() >= entry.Next) Tell(thing, entry);
  }
  // What is over makes room, also in a city that stays open for years.
  std::erase_if(_entries, [](const auto& one) {
    return one.second.Times == one.second.TimesTold && Clock::now() > one.second.Next + LongestPause;
  });
}

void OperatorLog::Tell(const std::string& thing, Entry& entry) {
  const std::time_t now = std::time(nullptr);
  std::tm local{};
  char time[32] = "";
  std::strftime(time, sizeof time, "%F %T", localtime_r(&now, &local));
  const std::string times = entry.Times > 1 ? " (" + std::to_string(entry.Times) + " times)" : "";
  Terminal::Tell(time + (" " + thing) + times);
  entry.TimesTold = entry.Times;
  // Pause starts at zero, so the clamp gives 1 minute, then 2, 4, 8 and so on up to 24 hours.
  entry.Pause = std::clamp<Clock::duration>(2 * entry.Pause, FirstPause, LongestPause);
  entry.Next = Clock::now() + entry.Pause;
}

}  // namespace Zorvan
