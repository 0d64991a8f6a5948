#include "engine/core/MainQueue.h"

#include <utility>

#include "engine/core/Guard.h"

namespace Zorvan {

void MainQueue::Post(std::function<void()> work) {
  const std::lock_guard lock(_mutex);
  if (!_closed) _work.push_back(std::move(work));
}

bool MainQueue::IsEmpty() const {
  const std::lock_guard lock(_mutex);
  return _work.empty();
}

void MainQueue::Run() {
  std::vector<std::function<void()>> work;
  {
    const std::lock_guard lock(_mutex);
    work.swap(_work);
  }
  for (auto& item : work) RunGuarded(item);
}

void MainQueue::Close() {
  std::vector<std::function<void()>> dropped;
  const std::lock_guard lock(_mutex);
  _closed = true;
  dropped.swap(_work);
}

}  // namespace Zorvan
