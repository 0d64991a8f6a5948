#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/ui/unused/GrayOutButton.h"
#include "app/user/UserData.h"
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
  Step(1);
  EXPECT_TRUE(IsTextShown("ゲストログインでは利用できません"));
  EXPECT_EQ(Actions, 0);
  Press("cancelButton");
  Step(1);
  Press("soon");
  Step(1);
  EXPECT_TRUE(IsTextShown("準備中"));
  EXPECT_EQ(Actions, 1);
}

TEST_F(GrayOutButtonTest, AccountsUseTheButtonAsItIs) {
  MainSystem::Instance()->PlayerData->User->SetLogInState("hana", true);
  OpenMenu();
  Press("shop");
  Step(1);
  EXPECT_EQ(Actions, 1);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

}  // namespace
}  // namespace Zorvan
