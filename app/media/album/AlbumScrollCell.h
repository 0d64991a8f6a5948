#pragma once

#include <string>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"

namespace Zorvan {

struct AlbumScrollDataBase {
  // The photo's, in its folder.
  std::string Name;
  bool IsShowToggle = false;
  bool IsSelected = false;

  bool operator==(const AlbumScrollDataBase&) const = default;
};

// A photo in the album's grid. In select mode it has a mark.
class AlbumScrollCell : public ScrollItemBase<AlbumScrollDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const AlbumScrollDataBase& photo) override;

 private:
  ELEMENT(Image, _thumbImage);
  // For a photo that can't be read.
  ELEMENT(Image, _damageSign);
  ELEMENT(SceneObject, _toggleOn);
  ELEMENT(SceneObject, _toggleOff);
  ELEMENT(SceneObject, _selectedFrame);
};

}  // namespace Zorvan
