/*
 * Pins down how a value is read out of a text by a pattern: what counts is the first group, an
 * empty group is still a value, and a broken pattern throws.
 */
#include "app/room/unused/GetValueFromPattern.h"

#include <gtest/gtest.h>

namespace Zorvan {

namespace {

TEST(GetValueFromPatternTest, TheFirstGroupOfTheFirstMatchCounts) {
  using MyRoomPublicInviteUtility::GetValueFromPattern;
  // host= and name= both occur twice, so a later match would give a different value.
  const std::string link = "room=7host=ミオname=a+bpass=xyz&host=9name=&";
  EXPECT_EQ(GetValueFromPattern(link, "host=(.*?)name="), "ミオ");
  EXPECT_EQ(GetValueFromPattern(link, "9name=(.*?)&"), "");
  EXPECT_EQ(GetValueFromPattern(link, "pass=([a-z])([a-z])"), "x");
  EXPECT_FALSE(GetValueFromPattern(link, "age=(.*?)&"));
  // This matches, but without a group there is nothing to return.
  EXPECT_FALSE(GetValueFromPattern(link, "room=7"));
  EXPECT_THROW(GetValueFromPattern(link, "room=("), std::invalid_argument);
}

}  // namespace

}  // namespace Zorvan
