/*
 * Gives each test a city of its own with two signed-up players in it. Building a Player signs it
 * up, creates its character with four avatar parts and keeps the id, by which other players then
 * name it. Items have to be looked up by kind, as their ids come from the city.
 */
#pragma once

#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/item/ItemApi.h"
#include "tests/support/TestCity.h"
#include "tour/CityOperator.h"

namespace Zorvan {

// Two players who meet in one city.
class PlayerFixture : public testing::Test {
 protected:
  explicit PlayerFixture(const std::function<void(AllMasterdata&)>& edit = nullptr) : City(edit) {}

  struct Player : TestCity::Client {
    Player(TestCity& city, const std::string& name) : Client(city.Town) {
      SignUp(name);
      CharacterCreateRequest create{.CharacterName = name};
      for (const int part : {2011, 3031, 3041, 3061}) create.AvatarParts.Add({part});
      const auto created = Ask(CharacterApi::CharacterCreatePost, create);
      EXPECT_EQ(created.ResponseCode, CharacterCreateResponseCode::_0);
      Id = created.CharacterId.Str();
    }

    // The id of an owned item of this kind; empty without one.
    std::string Item(std::int32_t masterItemId) {
      for (const ItemDetails& item : Inventory()) {
        if (item.MasterItemId == masterItemId) return item.ItemId;
      }
      return {};
    }
    List<ItemDetails> Inventory() {
      return Ask(ItemApi::ItemInventoryPost, {1000, 0}).InventoryItems;
    }

    std::string Id;
  };

  // Has to stay above Operator, Mio and Riku: members are built in the order of declaration, and
  // all three start from the city.
  TestCity City;
  CityOperator Operator{City.Town};
  Player Mio{City, "みお"};
  Player Riku{City, "りく"};
};

}  // namespace Zorvan
