#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct GiftKind;

struct SideMenuGiftManagementViewData {
  GiftDetail gift;
  // Its photo has been posted since the list was loaded.
  bool IsProcessed = false;
  Callback<void(const GiftDetail&)> OnUpload;
  // What happens with such a gift.
  Callback<void(const std::string&)> OnInfo;

  bool operator==(const SideMenuGiftManagementViewData&) const = default;
};

// A gift that a performer received, and what is still to be done with it.
class SideMenuGiftManagementViewObject : public ScrollItemBase<SideMenuGiftManagementViewData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const SideMenuGiftManagementViewData& data) override;

 private:
  void ShowProcessing(const SideMenuGiftManagementViewData& data, const GiftKind& kind);

  std::string _info;

  ELEMENT(Image, _thumbnail);
  ELEMENT(Text, _itemNameText);
  ELEMENT(Text, _sendUserNameText);
  ELEMENT(Text, _acceptanceDateText);
  ELEMENT(Button, _processButton);
  ELEMENT(Text, _processButtonText);
  ELEMENT(Button, _infoButton);
};

}  // namespace Zorvan
