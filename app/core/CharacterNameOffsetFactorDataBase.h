#pragma once

#include <string>
#include <vector>

#include "engine/scene/DataAsset.h"

namespace Zorvan {

// How high a nameplate floats, by pieces of the model's name.
struct CharacterNameOffsetFactorDataBase : DataAsset<CharacterNameOffsetFactorDataBase> {
  static constexpr float DEFAULT_VALUE = 0.7f;

  struct Record {
    std::string AvatarName;
    float Factor = DEFAULT_VALUE;
  };
  std::vector<Record> Records;
  // Their factor is the height itself, in metres above the head bone.
  std::vector<std::string> FixedOffsetCharacter;

  float GetFactor(std::string_view avatarName) const;
  bool IsFixedOffsetCharacter(std::string_view avatarName) const;

  static const CharacterNameOffsetFactorDataBase& Current();
  static Fields<CharacterNameOffsetFactorDataBase> FieldList();
};

}  // namespace Zorvan
