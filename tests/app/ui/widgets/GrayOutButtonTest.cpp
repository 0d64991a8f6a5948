/*
 * Checks how GrayOutButton treats its two lists of buttons. For a guest, a button of the second
 * list shows a notice in place of its action, while one of the first list does its action and
 * shows a notice too. With an account the second kind works undisturbed.
 */
#include "app/ui/unused/GrayOutButton.h"
#include "app/user/SignedIn.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"

namespace Zorvan {
namespace {

class GrayOutButtonTest : public ScreenTest {
 protected:
  void OpenMenu() {
    SceneObject* menu = Canvas::Create("menu")->Owner();
    auto* marks = menu->Add<GrayOutButton>();
    float y = 400;
    for (auto* list : {&marks->GrayOutButtons, &marks->CheckiDaasGrayOutButtons}) {
      // y tells the rounds apart: at 400 the button is "soon" and lands at 200, then at 200 it is
      // "shop" and lands at 0.
      auto* button = CreateWidget<Button>(y == 400 ? "soon" : "shop", menu);
      RectTransform::Of(button->Owner())->SetAnchoredPosition({0, y -= 200});
      button->OnClick.AddListener([this] { ++Actions; });
      list->push_back(button);
    }
    Step(0.1);
  }
  int Actions = 0;
};

TEST_F(GrayOutButtonTest, GuestsAreToldInPlaceOfWhatTheButtonDoes) {
  OpenMenu();
  Press("shop");
  WaitForText("ゲストログインでは利用できません");
  EXPECT_EQ(Actions, 0);
  Press("cancelButton");
  Tap("soon");
  WaitForText("準備中");
  EXPECT_EQ(Actions, 1);
}

TEST_F(GrayOutButtonTest, AccountsUseTheButtonAsItIs) {
  SignedIn::User().SetLogInState("hana", true);
  OpenMenu();
  Press("shop");
  Step(1);
  EXPECT_EQ(Actions, 1);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

}  // namespace
}  // namespace Zorvan
