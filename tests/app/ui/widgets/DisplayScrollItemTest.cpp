/*
 * Checks that a scroll item reports the record it shows when it is tapped, and marks films with
 * the video icon.
 */
#include "app/ui/widgets/DisplayScrollItem.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class DisplayScrollItemTest : public AppTest {};

TEST_F(DisplayScrollItemTest, ATapChoosesTheShownSetting) {
  auto* item = Template::Instantiate<DisplayScrollItem>(Canvas::Create("screen")->Owner());
  std::string chosen;
  EventDisplayScrollData data;
  data.OnSelected = [&](const EventDisplayScrollData& row) { chosen = row.Record.Name; };
  // One item serves both rows, so anything left over from "picture" would show in the checks for
  // "film", whose type 2 needs the icon.
  for (const auto& [name, type] : {std::pair("picture", 0), {"film", 2}}) {
    data.Record.Name = name;
    data.Record.Type = type;
    item->UpdateItemData(data);
    Step(0.5);
    Press(item->Owner());
    EXPECT_EQ(chosen, name);
    EXPECT_EQ(Find<Image>("videoIcon")->IsEnabled(), type != 0);
  }
}

}  // namespace
}  // namespace Zorvan
