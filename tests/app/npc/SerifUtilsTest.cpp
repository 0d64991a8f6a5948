/*
 * Runs the three SetTextWithPreferred helpers in turn on one text box that starts 200 wide, and
 * checks which of its sides each one changes.
 */
#include "app/npc/screens/SerifUtils.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

namespace {

class SerifUtilsTest : public AppTest {};

TEST_F(SerifUtilsTest, ABoxTakesAsMuchOfTheTextsSizeAsItIsAskedTo) {
  const std::string line = "こんばんは。今日はとてもよい天気でしたね。";
  Text& text = *CreateUi("line", Canvas::Create("Screen")->Owner())->Add<Text>();
  text.Rect()->SetSize({200, 10});
  SerifUtils::SetTextWithPreferredHeight(text, line);
  const float broken = text.Rect()->Height();
  EXPECT_EQ(text.Rect()->Width(), 200);
  EXPECT_GT(text.Layout().Lines().size(), 1u);

  SerifUtils::SetTextWithPreferredWidth(text, line);
  EXPECT_GT(text.Rect()->Width(), 200);
  EXPECT_EQ(text.Rect()->Height(), broken);

  // The box is already wider than 200 here, so a single line and a smaller height show that both
  // sides are fitted together.
  SerifUtils::SetTextWithPreferredSize(text, line);
  EXPECT_EQ(text.Layout().Lines().size(), 1u);
  EXPECT_LT(text.Rect()->Height(), broken);
}

}  // namespace

}  // namespace Zorvan
