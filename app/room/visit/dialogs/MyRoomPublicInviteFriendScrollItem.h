#pragma once

#include "app/room/visit/dialogs/MyRoomPublicInviteFriendSelectData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MyRoomPublicInviteFriendScrollData {
  MyRoomPublicInviteFriendSelectData UserData;
  bool IsSelected = false;
  // Off once the room would be full.
  bool IsEnabled = true;

  bool operator==(const MyRoomPublicInviteFriendScrollData&) const = default;
};

// A friend in the lists in which guests are picked and confirmed.
class MyRoomPublicInviteFriendScrollItem
    : public ScrollItemBase<MyRoomPublicInviteFriendScrollData> {
 protected:
  void OnUpdateItemData(const Data& row) override;

 private:
  ELEMENT(Image, _background);
  ELEMENT(RawImage, _icon);
  ELEMENT(Text, _name);
  ELEMENT(SceneObject, _check);
};

}  // namespace Zorvan
