#pragma once

#include "app/api/ops/character/Character.h"
#include "app/api/ops/gift/Gift.h"

namespace Zorvan {

// A gift that the player received, with its giver.
struct GiftDetail {
  Zorvan::Gift Gift;
  Box<CharacterPublicProfile> SenderProfile;

  bool operator==(const GiftDetail&) const = default;
};

}  // namespace Zorvan
