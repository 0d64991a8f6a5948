#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/ui/lists/LoopList.h"
#include "desktop/gallery/PictureItem.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// Shows a folder of pictures and the folders in it, until the user taps a picture or closes it.
class GalleryScreen : public Component {
 public:
  // With the picture's path; empty when the screen was closed.
  std::function<void(std::string path)> OnLeave;

  void Open(const PictureFolder& folder, const std::string& emptyText);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void Tap(const PictureFile& file);
  void GoBack();
  Task<> ShowAsync();

  ELEMENT(Button, _backButton);
  ELEMENT(Text, _titleText);
  ELEMENT(Button, _closeButton);
  ELEMENT(Text, _emptyText);
  ELEMENT(LoopList<PictureItem>, _pictureList);

  // The folders that were entered; the last one shows.
  std::vector<PictureFolder> _way;
};

}  // namespace Zorvan
