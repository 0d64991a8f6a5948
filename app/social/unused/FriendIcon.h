#pragma once

#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// A user's icon by its address, with a sign in its place while there is none.
class FriendIcon : public Component {
 public:
  // Cancelled when another icon is asked for.
  Task<> LoadFriendIcon(std::string thumbnailAddress);

 protected:
  void OnCreate() override;

 private:
  ELEMENT(RawImage, _friendIcon);
  ELEMENT(SceneObject, _friendIconEmpty);
};

}  // namespace Zorvan
