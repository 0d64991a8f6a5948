#pragma once

#include <cstddef>
#include <optional>
#include <string>

#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/social/records/GlobalUserData.h"
#include "app/social/records/UserDialogType.h"
#include "engine/core/Callback.h"

namespace Zorvan {

// A row of any list of users.
//   UserScrollData{.Data = user, .UpdateScroll = {this, &MyList::Reload}}
struct UserScrollData {
  Global::UserData Data;
  // Nothing sets it: each kind of row knows how it opens a profile.
  Zorvan::UserDialogType UserDialogType = Zorvan::UserDialogType::Profile;
  // Reloads the list; every flow of the row ends with it.
  Callback<void()> UpdateScroll;
  std::optional<MyroomJoinableRoom> JoinableRoom;

  std::string ToString() const;
  std::size_t Hash() const;
  bool operator==(const UserScrollData&) const = default;
};

}  // namespace Zorvan
