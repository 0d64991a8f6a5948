#pragma once

#include <functional>
#include <string>
#include <vector>

namespace Zorvan {

// A dialog to look at, with something in it.
struct GalleryDialog {
  std::string Name;
  std::function<void()> Open;
};

std::vector<GalleryDialog> GalleryDialogs();
// Whatever is open, whether it lets itself be closed or not.
void CloseGalleryDialogs();

}  // namespace Zorvan
