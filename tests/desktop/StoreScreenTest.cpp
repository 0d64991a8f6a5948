/*
 * Presses Escape on the store screen and expects the answer false. The answer starts unset, so a
 * screen that never answers fails as well.
 */
#include "desktop/store/StoreScreen.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class StoreScreenTest : public AppTest {};

TEST_F(StoreScreenTest, TheEscapeKeyBuysNothing) {
  auto* screen = Template::Instantiate<StoreScreen>(Canvas::Create("store")->Owner());
  std::optional<bool> isBought;
  screen->OnLeave = [&](bool answer) { isBought = answer; };
  Step();
  Input::Current().FeedKey(Key::Escape, true);
  Step();
  EXPECT_EQ(isBought, false);
}

}  // namespace
}  // namespace Zorvan
