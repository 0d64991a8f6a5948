#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

// What is to be built for a list of parts: the body, the skin and one part of each category.
class AvatarEquipData {
 public:
  static constexpr const char* ADULT_AVATAR_BODY = "ch004_bdy_001";
  static constexpr const char* CHILD_AVATAR_BODY = "ch004_bdy_001";

  struct Equip {
    MasterAvatarPartData Part;
    Box<AvatarPartItemDetails> ItemDetails;
  };

  explicit AvatarEquipData(const Avatar& avatar, bool isAdult = true)
      : AvatarEquipData(avatar.AvatarParts.Items(), isAdult) {}
  explicit AvatarEquipData(const std::vector<AvatarPart>& parts, bool isAdult = true);

  std::string BodyAssetPath;
  std::optional<MasterAvatarPartData> Skin;
  // In the order in which their categories first came up.
  std::vector<Equip> EquipItems;

 private:
  void Wear(Equip equip);
  Equip* Find(EnumAvatarPartCategory category);
};

}  // namespace Zorvan
