/*
 * Gives the reward tests one visitor in a place of the city, with short ways to hand over items,
 * count them and press controls. Count asks the app what the visitor owns, while CountInTheCity
 * asks the city's database, so a test can compare both sides.
 */
#pragma once

#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/economy/rewards/ExchangeCosts.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "engine/store/Database.h"
#include "tests/support/PlaceTest.h"
#include "tour/ItemBoxSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

// Somebody in a place of the city, with things to trade in.
class RewardsTest : public PlaceTest {
 protected:
  explicit RewardsTest(const MasterEdit& edit = nullptr) : PlaceTest(edit) {}

  static constexpr std::int32_t StarFragment = 7201, Candy = 7004;

  void Give(std::int32_t item, int count) { HandOver(Town(), Me, item, count); }
  int Count(std::int32_t item) {
    return Me.In([item] { return ExchangeCosts::CountOwned(item); });
  }
  std::int64_t CountInTheCity(const std::string& query) {
    // Edit hands the database to a function and gives nothing back here, so the number comes out
    // through the captured variable.
    std::int64_t count = 0;
    Town().Edit([&](Database& db) { count = db.Number(query.c_str()); });
    return count;
  }
  // And lets what follows come to rest.
  void Use(std::string_view control) {
    Me.Tap(control);
    AwaitRest(Me);
  }
  void Back() {
    Me.PressBack();
    AwaitRest(Me);
  }

  // Set before the constructor of a derived test runs, which may therefore already use it.
  Visitor& Me = Arrive();
};

}  // namespace Zorvan
