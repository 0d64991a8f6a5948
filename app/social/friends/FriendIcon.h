#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// A user's icon by its address. The newest request wins.
class FriendIcon : public Component {
 public:
  // A download that fails ends as cancelled and leaves the picture that is there.
  Task<> LoadFriendIcon(std::string thumbnailAddress);

 private:
  void Show(std::shared_ptr<Texture> icon);

  CancelSource _latest;

  ELEMENT(RawImage, _friendIcon);
  ELEMENT(SceneObject, _friendIconEmpty);
};

}  // namespace Zorvan
