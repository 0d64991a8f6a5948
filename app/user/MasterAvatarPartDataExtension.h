#pragma once

#include <string>
#include <vector>

#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

// What a part hides while it is worn.
namespace MasterAvatarPartDataExtension {

// Pieces of the names of meshes.
std::vector<std::string> ExclusionBodyParts(const MasterAvatarPartData& part);
std::vector<EnumAvatarPartCategory> ExclusionBodyPartCategories(const MasterAvatarPartData& part);
std::vector<EnumAvatarPartCategory> ExclusionCostumeCategories(const MasterAvatarPartData& part);
std::vector<EnumAvatarPartCategory> ExclusionAccessoryCategories(const MasterAvatarPartData& part);
// Names or numbers joined by "#"; what is neither is left out.
std::vector<EnumAvatarPartCategory> FromString(std::string_view text);

}  // namespace MasterAvatarPartDataExtension

}  // namespace Zorvan
