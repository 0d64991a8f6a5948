/*
 * Opens the ticket dialog on a bare canvas, reads its notice and leaves by the back button.
 */
#include <gmock/gmock.h>

#include "app/live/unused/ShopLiveTicketDialog.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {
namespace {

class TicketPanelTest : public ScreenTest {};

TEST_F(TicketPanelTest, ItShowsItsNoticeUntilOneGoesBack) {
  Ref<ShopLiveTicketDialog> panel =
      Template::Instantiate<ShopLiveTicketDialog>(Canvas::Create("Screen")->Owner());
  panel->Init();
  Frames(3);
  SceneObject* object = panel->Owner();
  EXPECT_TRUE(object->FindDescendant("ShopLiveTicketPurchaseObject(Clone)"));
  const SceneObject* notice = object->FindDescendant("ShopLiveTicketDetailObject(Clone)");
  ASSERT_TRUE(notice);
  std::string shown;
  // The notice may spread its words over several texts, so they are joined before the search.
  for (const Text* text : notice->AllInChildren<Text>()) shown += text->GetText();
  EXPECT_THAT(shown, testing::HasSubstr("大阪エリア"));
  object->FindDescendant("backButton")->Get<Button>()->OnClick.Invoke();
  Frames(2);
  // The reference turns false once the panel is destroyed; hiding it would not be enough.
  EXPECT_FALSE(panel);
}

}  // namespace
}  // namespace Zorvan
