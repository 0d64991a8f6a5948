#include <gmock/gmock.h>

#include "app/core/unused/GlobalUISettingText.h"
#include "app/core/unused/IdentifierText.h"
#include "app/core/unused/Sequences.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;

TEST(SmallHelpersTest, AllElementsWithTheSameExtremeKeyAreFound) {
  const std::vector<std::string> words{"bb", "a", "cc", "d"};
  const auto keep = [](auto&& view) { return std::vector<std::string>(view.begin(), view.end()); };
  EXPECT_THAT(keep(FindMinAll(words, &std::string::size)), ElementsAre("a", "d"));
  EXPECT_THAT(keep(FindMaxAll(words, &std::string::size)), ElementsAre("bb", "cc"));
  EXPECT_THAT(keep(FindMaxAll(std::vector<std::string>{"a", "b"}, &std::string::size)),
              ElementsAre("a", "b"))
      << "of a list that nobody keeps";
  EXPECT_THROW(FindMinAll(std::vector<std::string>(), &std::string::size), std::invalid_argument);
}

TEST(SmallHelpersTest, ListsAreJoinedWithoutADelimiterAtTheEnd) {
  EXPECT_EQ(ToCSV(std::vector{1, 20}, ','), "1,20");
  EXPECT_EQ(ToCSV(std::vector<std::string>{"x", "y,", "", ""}, ','), "x,y");
  EXPECT_EQ(ToCSV(std::vector<std::string>{}, ','), "");
}

TEST(SmallHelpersTest, IdentifiersBecomeTitles) {
  const std::pair<const char*, const char*> cases[] = {
      {"MAX_VALUE", "MaxValue"}, {"_a_B2c d", "AB2c D"}, {"街x_x", "街xX"}, {"", ""}};
  for (const auto& [text, title] : cases) {
    EXPECT_EQ(StringExtensions::ToTitleCase(text), title) << text;
  }
  EXPECT_EQ(StringExtensions::TrimSuffix("photo.png", ".png"), "photo");
  EXPECT_EQ(StringExtensions::TrimSuffix("png", ".png"), "png");
}

TEST(SmallHelpersTest, ControlsAreNamedByTheLargestGroupsTheyFill) {
  const std::pair<ControlType, const char*> cases[] = {
      {ControlType::None, "None"},
      {ControlType::Menu | ControlType::Chat, "Menu, Chat"},
      {ControlType::HUD | ControlType::LeftControls, "HUD, LeftControls"},
      {static_cast<ControlType>(4097), "4097"}};
  for (const auto& [flags, text] : cases) EXPECT_EQ(ToString(flags), text);
  EXPECT_THAT(ToString(GlobalUISetting{.EnableElPanel = true}),
              testing::StartsWith("GlobalUISetting { EnableOnScreenControl = False, "
                                  "EnableElPanel = True, Control = None, HeadSetting = "));
}

}  // namespace
}  // namespace Zorvan
