#pragma once

#include <functional>
#include <memory>
#include <utility>

namespace Zorvan {

// Several motions can wait for their end at once; one of them has the turn: the latest to take it.
// Only that one gets the character up and lets it walk. While nobody has the turn, whoever comes to
// an end does: a motion that is cancelled leaves that to the next.
//   const MotionTurn::Token own = _turn.Take();  // and keeps it while it plays
//   if (_turn.IsFor(own)) GetUp();
class MotionTurn {
 public:
  using Token = std::shared_ptr<const std::function<void()>>;

  // From whoever has it, who hears of it.
  [[nodiscard]] Token Take(std::function<void()> onTaken = nullptr) {
    const Token own = std::make_shared<const std::function<void()>>(std::move(onTaken));
    const Token before = std::exchange(_latest, own).lock();
    if (before && *before) (*before)();
    return own;
  }
  // With none, as of a motion that never took it: whether nobody has it.
  bool IsFor(const Token& own) const { return _latest.expired() || _latest.lock() == own; }

 private:
  std::weak_ptr<const std::function<void()>> _latest;
};

}  // namespace Zorvan
