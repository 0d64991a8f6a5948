#pragma once

#include <optional>
#include <string>

#include "app/social/records/UserScrollData.h"
#include "app/ui/MainServices.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Task.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A user in a list: picture, name and id. A row's flows take a copy of its data along, since the
// view may show somebody else, or be gone, before they end.
class UserScrollItemBase : public ScrollItemBase<UserScrollData>, protected MainServices {
 protected:
  void OnUpdateItemData(const UserScrollData& data) override;

  // Nothing while the view has no row.
  void OpenProfile(UserDialogType type);
  // Tells how a flow has ended, then reloads the list.
  static Task<> OpenOKDialogAsync(UserScrollData row, std::string titleText, std::string bodyText);

 private:
  static Task<> OpenProfileAsync(UserScrollData row, UserDialogType type);

  std::optional<UserScrollData> _drawn;

  ELEMENT(RawImage, _userThumbnail);
  OPTIONAL_ELEMENT(Text, _userName);
  OPTIONAL_ELEMENT(Text, _userId);
};

}  // namespace Zorvan
