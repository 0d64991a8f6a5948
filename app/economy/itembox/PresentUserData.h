#pragma once

#include "engine/core/Callback.h"
#include "engine/record/Record.h"

namespace Zorvan {

// Somebody to whom an item can be given.
struct PresentUserData {
  RECORD(PresentUserData, (String, CharacterId), (String, UserName),
         (String, UserThumbnailAddress));
};

enum class PresentUserChoice { Profile, Present };

// A row of the list of them.
struct PresentUserScrollData {
  PresentUserData UserData;
  Callback<void(const PresentUserData&, PresentUserChoice)> OnSelected;

  bool operator==(const PresentUserScrollData&) const = default;
};

}  // namespace Zorvan
