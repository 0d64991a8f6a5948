/*
 * Checks that a place's kind and id survive being written as a session name and read back, and
 * that an area's number is taken from its exact spelling alone.
 */
#include <gtest/gtest.h>

#include "app/realtime/session/PlaceName.h"

namespace Zorvan {
namespace {

TEST(PlaceNameTest, IsReadAsItWasWritten) {
  // The building's id exceeds 32 bits, and a user room's id is text. The last two kinds carry the
  // whole name as their id, without a prefix.
  const std::pair<PlaceName, const char*> cases[] = {
      {{PlaceKind::Area, 12}, "SESSION_PUBLIC_MASTER_AREA_12"},
      {{PlaceKind::BuildingRoom, 5'000'000'000}, "SESSION_PUBLIC_BUILDING_AREA_5000000000"},
      {{PlaceKind::UserRoom, "7f_ID3"}, "SESSION_PRIVATE_MYROOM_ID7f_ID3"},
      {{PlaceKind::KaraokeRoom, 3}, "SESSION_PRIVATE_KARAOKE_ID3"},
      {{PlaceKind::Show, 1}, "SESSION_PRIVATE_EVENTHALL_ID1"},
      {{PlaceKind::MeegreeWaiting, 7}, "SESSION_PRIVATE_MEEGREE_WAITING_ID7"},
      {{PlaceKind::MeegreeGreeting, 42}, "SESSION_PRIVATE_MEEGREE_GREETING_ID42"},
      {{PlaceKind::MeegreeGifting, 7}, "SESSION_PRIVATE_MEEGREE_GIFTING_ID7"},
      // Of somebody's own making.
      {{PlaceKind::Private, "SESSION_PRIVATE_X_ID1"}, "SESSION_PRIVATE_X_ID1"},
      {{PlaceKind::Public, "plaza"}, "plaza"}};
  for (const auto& [place, name] : cases) {
    EXPECT_EQ(place.ToString(), name);
    EXPECT_EQ(PlaceName::Read(name), place) << name;
  }
}

TEST(PlaceNameTest, OnlyOneNameLeadsToAnArea) {
  const auto area = [](const std::string& id) {
    return PlaceName::Read("SESSION_PUBLIC_MASTER_AREA_" + id).NumberOf(PlaceKind::Area);
  };
  EXPECT_EQ(area("12"), 12);
  // A lenient parser would read "012" or "+12" as 12, giving one area several names; these yield
  // 0, meaning no area.
  for (const char* other : {"12x", "012", " 12", "+12", ""}) EXPECT_EQ(area(other), 0) << other;
  EXPECT_EQ(PlaceName(PlaceKind::Show, 12).NumberOf(PlaceKind::Area), 0);
}

}  // namespace
}  // namespace Zorvan
