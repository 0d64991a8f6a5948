#pragma once

#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

// Keeps the list of streaming performers fresh while the player is in a street or a building, so
// that all live marks follow them.
class LiveMarks : public Component {
 public:
  static constexpr double ReloadSeconds = 25;

 protected:
  void OnCreate() override { ReloadAsync().Forget(); }

 private:
  Task<> ReloadAsync();
};

class LiveMarksFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;
};

}  // namespace Zorvan
