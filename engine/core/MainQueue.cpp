/*
 * Collects work from several threads under one mutex and runs it, sorted by place, on the thread
 * that calls Run.
 */
#include "engine/core/MainQueue.h"

#include <utility>

#include "engine/core/Guard.h"

namespace Zorvan {

MainQueue::Place MainQueue::TakePlace() {
  const std::lock_guard lock(_mutex);
  return ++_lastPlace;
}

void MainQueue::Post(Place place, std::function<void()> work) {
  const std::lock_guard lock(_mutex);
  // While work waits under a place, emplace ignores a second piece for it.
  if (!_closed) _work.emplace(place, std::move(work));
}

bool MainQueue::IsEmpty() const {
  const std::lock_guard lock(_mutex);
  return _work.empty();
}

void MainQueue::Run() {
  std::map<Place, std::function<void()>> work;
  {
    const std::lock_guard lock(_mutex);
    // Items run without the lock, so they may post again; that waits for the next Run.
    work.swap(_work);
  }
  for (auto& [place, item] : work) RunGuarded(item);
}

void MainQueue::Close() {
  // Declared before the lock, so the dropped work is destroyed after unlocking.
  std::map<Place, std::function<void()>> dropped;
  const std::lock_guard lock(_mutex);
  _closed = true;
  dropped.swap(_work);
}

}  // namespace Zorvan
