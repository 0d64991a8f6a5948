#pragma once

namespace Zorvan {

struct AreaScenes {
  // Makes the indoor, roof, backstage and meet-and-greet scenes known to the running app.
  static void Register();
};

}  // namespace Zorvan
