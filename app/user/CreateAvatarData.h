#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/user/EnumItemCategory.h"

namespace Zorvan {

struct ItemDetails;

// A list that all copies of a record have in common.
template <class T>
class SharedList {
 public:
  SharedList(std::vector<T> items = {})
      : _items(std::make_shared<std::vector<T>>(std::move(items))) {}
  SharedList(const SharedList&) = default;
  SharedList& operator=(const SharedList&) = default;

  std::vector<T>& operator*() const { return *_items; }
  std::vector<T>* operator->() const { return _items.get(); }

 private:
  std::shared_ptr<std::vector<T>> _items;
};

// A worn part as the avatar editor keeps it. Two of the same item are equal.
struct CreateAvatarEquipItem {
  std::int32_t PartsID = 0;
  EnumItemCategory ItemCategory{};
  EnumMenuCategory MenuCategory{};
  EnumAttachCategory AttachCategory{};
  std::string DataPath;
  // Pieces of the names of the meshes that it hides.
  SharedList<std::string> HidePos;
  SharedList<EnumItemCategory> ExclusionCostumeCategory;
  SharedList<EnumItemCategory> ExclusionAccessoryCategory;
  std::int32_t ColorIndex = 0;
  // The owned copy, and its photo if it was a gift; empty when there is none.
  std::string ItemDetailsId;
  std::string PhotoUrl;

  void SetItemDetails(const Box<ItemDetails>& copy);
  void Reset();

  bool operator==(const CreateAvatarEquipItem& other) const { return PartsID == other.PartsID; }
};

// A whole avatar: the content of its file on this device, and the text of the oldest avatars.
struct CreateAvatarData {
  std::vector<CreateAvatarEquipItem> EquipItems;

  // Throws JsonError.
  static CreateAvatarData Parse(std::string_view json);
  std::string ToJsonText() const;
};

}  // namespace Zorvan
