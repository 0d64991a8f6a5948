/*
 * Turns the exclusion texts of an avatar part into lists, either of plain pieces or of categories.
 * The category getters differ only in the field that they hand to FromString, which splits it and
 * reads each piece. The body field is read both ways: as text for mesh names and as categories.
 */
#include "app/user/MasterAvatarPartDataExtension.h"

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

namespace MasterAvatarPartDataExtension {

std::vector<std::string> ExclusionBodyParts(const MasterAvatarPartData& part) {
  return MasterAvatarPartExtensions::SplitIds(part.ExclusionBodyId);
}

std::vector<EnumAvatarPartCategory> ExclusionBodyPartCategories(const MasterAvatarPartData& part) {
  return FromString(part.ExclusionBodyId);
}

std::vector<EnumAvatarPartCategory> ExclusionCostumeCategories(const MasterAvatarPartData& part) {
  return FromString(part.ExclusionCostumeCateroryId);
}

std::vector<EnumAvatarPartCategory> ExclusionAccessoryCategories(const MasterAvatarPartData& part) {
  return FromString(part.ExclusionAccessoryCategoryId);
}

std::vector<EnumAvatarPartCategory> FromString(std::string_view text) {
  std::vector<EnumAvatarPartCategory> categories;
  for (const std::string& piece : MasterAvatarPartExtensions::SplitIds(text)) {
    std::int32_t number = 0;
    // A piece that can't be read is skipped without stopping the rest: "1#?#3" gives the
    // categories 1 and 3.
    if (InfoOf(EnumAvatarPartCategory()).Read(piece, number)) {
      categories.push_back(static_cast<EnumAvatarPartCategory>(number));
    }
  }
  return categories;
}

}  // namespace MasterAvatarPartDataExtension

}  // namespace Zorvan
