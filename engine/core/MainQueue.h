#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <mutex>

namespace Zorvan {

// Work that other threads hand to the main thread. Safe to post to from anywhere.
class MainQueue {
 public:
  // What comes in one frame runs in the order of its places. Work on several threads takes them as it
  // begins: then nothing depends on which thread was quicker.
  using Place = std::uint64_t;
  Place TakePlace();
  void Post(Place place, std::function<void()> work);
  void Post(std::function<void()> work) { Post(TakePlace(), std::move(work)); }
  bool IsEmpty() const;
  void Run();
  // Drops what waits and all that still comes.
  void Close();

 private:
  mutable std::mutex _mutex;
  std::map<Place, std::function<void()>> _work;
  Place _lastPlace = 0;
  bool _closed = false;
};

}  // namespace Zorvan
