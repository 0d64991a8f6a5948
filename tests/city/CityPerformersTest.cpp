/*
 * Runs the performers against a test city, calling Update by hand while the test moves the clock.
 * The results are read from two sides: through the calls a visitor makes as Riku, and from the
 * tables that Edit opens. Many tests build several CityPerformers on one town, since accounts
 * belong to the town and must be found again by the next object instead of being made twice.
 */
#include "city/performers/CityPerformers.h"

#include "app/api/ops/building/BuildingApi.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "tests/city/PlayerFixture.h"

namespace Zorvan {

namespace {

class CityPerformersTest : public PlayerFixture {
 protected:
  // Who is on the air, as a visitor reads the list.
  std::string OnAir() {
    // Sorted by name, so that the expected strings have a fixed order. A blank follows each name,
    // also the last, and an empty string means that nobody is streaming.
    std::string names;
    for (const auto& row :
         Riku.Ask(LiverApi::LiverListPost,
                  {10, 0, EnumLiverListSortByType::NAME, EnumOrderType::ASC, ""})
             .Livers)
      if (row.IsStreaming) names += row.CharacterName.Str() + " ";
    return names;
  }
};

TEST_F(CityPerformersTest, SomebodyIsOnTheAirAtEveryHourAndStaysTheSamePerson) {
  // Nobody is near, so no app is started.
  for (int round = 0; round < 2; ++round) {
    CityPerformers performers(City.Town, "", "/bin/false");
    for (int hour = 0; hour < 24; ++hour) {
      // Each round takes 24 steps of an hour, so after both rounds the clock stands at its first
      // time of day again.
      City.Now = City.Now.AddHours(1);
      performers.Update();
      EXPECT_NE(OnAir(), "") << City.Now.AddHours(9).Hour();
    }
  }
  // Noon in Japan.
  CityPerformers performers(City.Town, "", "/bin/false");
  performers.Update();
  EXPECT_EQ(OnAir(), "ひなた ソラ ");
  std::string hinata;
  City.Town.Edit([&](Database& db) {
    // Three objects have updated this town by now, and there are still four accounts.
    EXPECT_EQ(db.Number("SELECT count(*) FROM accounts WHERE city_performer NOT NULL"), 4);
    const auto row = db.First("SELECT * FROM characters WHERE name = 'ひなた'");
    hinata = row->Text("character_id");
    EXPECT_TRUE(row->Text("profile").ends_with("LIVE 5:00–13:00 (JST)"));
  });
  const auto isOnline = [&] {
    const auto answer = Riku.Ask(CharacterApi::CharacterGetProfileDetailPost, {hinata});
    return answer.CharacterPublicProfile->CharacterStatus != 0;
  };
  EXPECT_TRUE(isOnline()) << "also without an app";
  // At 12:02 she is still within her hours. What ends the broadcast is that nobody has called
  // Update for two minutes.
  City.Now = City.Now.AddMinutes(2);
  EXPECT_EQ(OnAir(), "");
  EXPECT_FALSE(isOnline());
}

TEST_F(CityPerformersTest, TheyShowTheirFacesAndWearWhatThereIsAlsoInAnOlderCity) {
  const AllMasterdata& master = City.Town.Content().Master();
  for (int round = 0; round < 2; ++round) {
    CityPerformers(City.Town, "", "/bin/false").Update();
    City.Town.Edit([&](Database& db) {
      const auto parts = db.All("SELECT master_item_id FROM avatar_parts JOIN accounts "
                                "USING (character_id) WHERE city_performer NOT NULL");
      EXPECT_GT(parts.size(), 4 * 8);
      for (const auto& part : parts) {
        const std::int64_t item = part.Int("master_item_id");
        EXPECT_TRUE(FindId(master.MasterItems, item)) << item;
      }
      // Taking away icons and parts makes the city look like one from before they existed. The
      // next Update has to fill in both for accounts that are already there.
      db.Run("UPDATE characters SET icon = ''");
      db.Run("DELETE FROM avatar_parts");
    });
  }
  CityPerformers(City.Town, "", "/bin/false").Update();
  const auto shown = Riku.Ask(LiverApi::LiverRecommendListPost).RecommendLivers;
  EXPECT_EQ(shown.size(), 4);
  for (const auto& row : shown)
    EXPECT_NE(row.IconPath.Str().find("/Songs/performer_"), std::string::npos);
}

TEST_F(CityPerformersTest, ACityThatEndedWhileTheySignedUpGoesOnWithTheSameAccounts) {
  // The first failure comes at the login, the second one step later, when an account may exist
  // without its character. The Update after them must complete what was begun: 2 + 4 rows in both
  // tables, none doubled.
  for (const char* step : {"/user/login", "/character/create"}) {
    City.Town.Script().Once(step, CityScript::NoConnection());
    EXPECT_THROW(CityPerformers(City.Town, "", "/bin/false").Update(), std::runtime_error);
  }
  CityPerformers(City.Town, "", "/bin/false").Update();
  EXPECT_EQ(OnAir(), "ひなた ソラ ");
  City.Town.Edit([&](Database& db) {
    EXPECT_EQ(db.Number("SELECT count(*) FROM accounts"), 2 + 4);
    EXPECT_EQ(db.Number("SELECT count(*) FROM characters"), 2 + 4);
  });
}

TEST_F(CityPerformersTest, ARoomThatAPerformerHoldsStaysHers) {
  // At this hour two performers stream in the other tests. With Mio in that place one of them
  // stays away, and the Update still succeeds.
  Operator.HoldStudio(Mio, 1, 202);
  CityPerformers performers(City.Town, "", "/bin/false");
  performers.Update();
  EXPECT_EQ(OnAir(), "ひなた ");
}

}  // namespace

}  // namespace Zorvan
