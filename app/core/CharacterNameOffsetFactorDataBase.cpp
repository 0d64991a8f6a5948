#include "app/core/CharacterNameOffsetFactorDataBase.h"

#include <algorithm>

#include "engine/assets/AssetLoader.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

using Offsets = CharacterNameOffsetFactorDataBase;

float Offsets::GetFactor(std::string_view avatarName) const {
  for (const Record& record : Records) {
    if (avatarName.find(record.AvatarName) != std::string_view::npos) return record.Factor;
  }
  return DEFAULT_VALUE;
}

bool Offsets::IsFixedOffsetCharacter(std::string_view avatarName) const {
  return std::ranges::any_of(FixedOffsetCharacter, [&](const std::string& piece) {
    return avatarName.find(piece) != std::string_view::npos;
  });
}

const Offsets& Offsets::Current() {
  static const AppStatic<Offsets> offsets([] {
    const auto known = AssetLoader::Current().LoadPart<Offsets>("CharacterNameOffsets");
    return known ? *known : Offsets();
  });
  return *offsets;
}

Fields<Offsets> Offsets::FieldList() {
  const auto record =
      Fields<Record>().Field("name", &Record::AvatarName).Field("factor", &Record::Factor);
  return Fields<Offsets>()
      .Field("fixed", &Offsets::FixedOffsetCharacter)
      .Group("avatar", &Offsets::Records, record);
}

}  // namespace Zorvan
