#pragma once

#include <memory>

namespace Zorvan {

// Something holds as long as anybody keeps what Take() gave them, however many they are:
//   static inline const AppStatic<Holds> Hiding;
//   _hiding = Hiding->Take();
//   _hiding = nullptr;  // lets go
//   if (Hiding->IsAny()) return;
class Holds {
 public:
  [[nodiscard]] std::shared_ptr<void> Take() {
    std::shared_ptr<void> hold = _shared.lock();
    if (!hold) _shared = hold = std::make_shared<char>();
    return hold;
  }
  bool IsAny() const { return !_shared.expired(); }

 private:
  std::weak_ptr<void> _shared;
};

}  // namespace Zorvan
