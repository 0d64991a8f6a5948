#pragma once

#include "app/ui/gestures/UIButton.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct MasterBadge;

struct BadgeScrollItemDataBase {
  const MasterBadge* Badge = nullptr;
  // Of the player's own; empty while it is still to be won.
  std::string ItemId;
  // The player has not seen it here yet.
  bool IsNew = false;
  bool IsActive = false;
  Callback<void(const BadgeScrollItemDataBase&)> OnTap;
  Callback<void(const BadgeScrollItemDataBase&)> OnLongTap;

  bool IsGet() const { return !ItemId.empty(); }
  bool operator==(const BadgeScrollItemDataBase&) const = default;
};

// A badge in the list; one that is still to be won is pale.
class BadgeScrollItemObject : public ScrollItemBase<BadgeScrollItemDataBase> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const BadgeScrollItemDataBase& data) override;

 private:
  ELEMENT(UIButton, _badgeTile);
  ELEMENT(Image, _thumbnail);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _newBadge);
  ELEMENT(SceneObject, _checkMark);
  ELEMENT(SceneObject, _selectBG);
  ELEMENT(SceneObject, _grayOut);
};

}  // namespace Zorvan
