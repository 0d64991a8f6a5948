#pragma once

#include <string>

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// The round button that opens the side menu.
inline constexpr const char* MenuButton = "GlobalSideMenuControls/button";

// From the world to what an entry of the side menu opens:
//   OpenMenu(mio, "SideMenuShopButton");
inline void OpenMenu(AppDriver& app, const std::string& entry) {
  app.Tap(MenuButton);
  app.Tap(entry + "/button");
}

}  // namespace Zorvan
