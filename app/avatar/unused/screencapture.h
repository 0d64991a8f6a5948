#pragma once

#include <filesystem>

#include "engine/core/Component.h"
#include "engine/input/Input.h"
#include "engine/ui/ScreenPicture.h"

namespace Zorvan {

// For developers: the right mouse button keeps a picture of the screen.
class screencapture : public Component {
 public:
  std::string Folder = "screencapture";
  int takeNo = 1;

 protected:
  void OnEachFrame() override {
    if (!Input::Current().WentDown(Key::MouseRight)) return;
    std::filesystem::create_directories(Folder);
    ScreenPicture::Current().SavePng(Folder + "/cap" + std::to_string(takeNo++) + ".png");
  }
};

}  // namespace Zorvan
