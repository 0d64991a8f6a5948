#pragma once

#include <functional>
#include <mutex>
#include <vector>

namespace Zorvan {

// Work that other threads hand to the main thread. Safe to post to from anywhere.
class MainQueue {
 public:
  void Post(std::function<void()> work);
  bool IsEmpty() const;
  void Run();
  // Drops what waits and all that still comes.
  void Close();

 private:
  mutable std::mutex _mutex;
  std::vector<std::function<void()>> _work;
  bool _closed = false;
};

}  // namespace Zorvan
