#pragma once

#include <chrono>
#include <cstddef>
#include <map>
#include <mutex>
#include <string>
#include <string_view>

namespace Zorvan {

// What the operator reads on the terminal: each thing at once, with its time, and then how often it
// came again, more and more seldom.
class OperatorLog {
 public:
  // Whoever can make up things to note fills no disk with them.
  explicit OperatorLog(std::size_t mostThings = 200) : _mostThings(mostThings) {}
  ~OperatorLog();

  void Note(std::string_view thing);
  // For whoever comes by every few seconds.
  void TellWhatCameAgain();

 private:
  using Clock = std::chrono::steady_clock;
  struct Entry {
    int Times = 0;
    int TimesTold = 0;
    Clock::duration Pause{};
    Clock::time_point Next;
  };

  static void Tell(const std::string& thing, Entry& entry);

  const std::size_t _mostThings;
  std::mutex _mutex;
  std::map<std::string, Entry> _entries;
};

}  // namespace Zorvan
