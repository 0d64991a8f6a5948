/*
 * Shows the sign-up panel on a bare canvas and taps through it. The account buttons open only once
 * terms and privacy are both accepted.
 */
#include "app/startup/unused/CreateAccountController.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class CreateAccountControllerTest : public AppTest {};

TEST_F(CreateAccountControllerTest, SignUpWantsBothConsentsEachTime) {
  auto* panel = Template::Instantiate<CreateAccountController>(Canvas::Create("screen")->Owner());
  int chosen = 0;
  panel->OnClickAccount.AddListener([&] { ++chosen; });
  panel->Init();
  Step();
  Press("tosLinkTrigger");
  EXPECT_FALSE(CanPress("lineLoginButton"));
  Press("privacyToggle");
  Press("lineLoginButton");
  EXPECT_EQ(chosen, 1);
  // The choice of an account uses the consents up, so the next one needs both again.
  EXPECT_FALSE(panel->IsChecked());
  EXPECT_FALSE(CanPress("lineLoginButton"));
}

}  // namespace
}  // namespace Zorvan
