#pragma once

#include <functional>
#include <vector>

#include "app/api/ops/loginbonus/LoginBonusRecords.h"
#include "app/ui/MainServices.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Receives the login bonuses that are due and shows them, one after another. The server counts the
// days; the app only asks at home.
class LoginBonusManager : public Component, private MainServices {
 public:
  // Says whether there were any. `beforeFirst` runs only then, before the first one shows. Ends
  // when the user has seen all; the menu's buttons rest meanwhile.
  Task<bool> CheckLoginBonus(std::function<Task<>()> beforeFirst = nullptr);

  // In the order in which they are shown. One that the master data does not know as open is left
  // out.
  static std::vector<LoginBonus> SortLoginBonusList(const List<LoginBonus>& received);

 private:
  static bool IsAtHome();
};

}  // namespace Zorvan
