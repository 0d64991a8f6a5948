/*
 * Puts single widgets on an empty canvas, presses them by name or sets their state, and reads back
 * colours, events and positions. Put gives a widget its own height on the screen, so that several
 * can be touched separately. Movement is followed either by stepping the time by hand or by
 * waiting until the value settles.
 */
#include "app/ui/icons/ToggleChangeController.h"
#include "app/ui/unused/HelpPopUpController.h"
#include "app/ui/unused/IconSlidePanels.h"
#include "app/ui/unused/ToggleButtonSlide.h"
#include "app/ui/unused/UIIcon.h"
#include "app/ui/unused/UIToggleIcon.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/ToggleGroup.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class IconsTest : public AppTest {
 protected:
  SceneObject* Screen = Canvas::Create("Screen")->Owner();

  template <class T>
  T* Put(const char* name, float y) {
    T* widget = CreateWidget<T>(name, Screen);
    RectTransform::Of(widget->Owner())->SetAnchoredPosition({0, y});
    return widget;
  }
};

TEST_F(IconsTest, AnIconShowsEachTouchUnlessItIsOff) {
  auto* icon = Put<UIIcon>("icon", 0);
  const auto looks = [&](IconLook look) {
    return icon->Get<Graphic>()->Tint() == icon->Feedback.Colors[static_cast<int>(look)];
  };
  // Five different colours, so that the tint alone tells which look is shown.
  for (int i = 0; i < 5; ++i) icon->Feedback.Colors[i] = Color::Rgb(i);
  int clicks = 0;
  // Counts a click only if the icon looks selected at that very moment, so a count of 1 proves
  // both the event and its look.
  icon->OnClick.AddListener([&] { clicks += looks(IconLook::Selected); });
  Press("icon");
  EXPECT_EQ(clicks, 1);
  icon->SetInteractable(false);
  EXPECT_TRUE(looks(IconLook::Disabled));
  Press("icon");
  EXPECT_EQ(clicks, 1);
  EXPECT_FALSE(looks(IconLook::Pressed));
}

TEST_F(IconsTest, AToggleIconTellsHowItChanged) {
  auto* icon = Put<UIToggleIcon>("icon", 0);
  std::string told;
  icon->OnToggled.AddListener([&](bool isOn) { told += isOn ? "on " : "off "; });
  icon->OnOpened.AddListener([&] { told += "opened "; });
  icon->OnClosed.AddListener([&] { told += "closed "; });
  // An icon that is off has nothing to close: it answers Skip and tells nobody, which is why the
  // record below begins with "on".
  EXPECT_EQ(icon->Close(), IClosable::CloseResult::Skip);
  Press("icon");
  Press("icon");
  Press("icon");
  EXPECT_EQ(icon->Close(), IClosable::CloseResult::Closed);
  // Three presses give on, off, on. Turning off by a press tells no "closed"; Close does, and
  // tells it before "off".
  EXPECT_EQ(told, "on opened off on opened closed off ");
}

TEST_F(IconsTest, APanelFollowsItsIcon) {
  auto* icon = Put<UIToggleIcon>("icon", 0);
  auto* panel = CreateUi("panel", Screen)->Add<ToggleableSlidePanel>();
  panel->Toggle = icon;
  Step();
  Press("icon");
  EXPECT_TRUE(panel->IsOpen());
  // The panel is not addressed itself; it has to notice that its icon went off.
  icon->Close();
  EXPECT_FALSE(panel->IsOpen());
}

TEST_F(IconsTest, HelpGoesWithTheNextTouchElsewhere) {
  auto* help = Template::Instantiate<HelpPopUpController>(Screen);
  Put<Button>("other", -600);
  const auto isShown = [&] { return Find("helpPopupContent") != nullptr; };
  EXPECT_FALSE(isShown());
  Press("helpButton");
  EXPECT_TRUE(isShown());
  Press("helpButton");
  EXPECT_FALSE(isShown());
  Press("helpButton");
  Press("other");
  EXPECT_FALSE(isShown());
  // Only the content goes. The help object stays active, so its button can open it again.
  EXPECT_TRUE(help->Owner()->IsActive());
}

TEST_F(IconsTest, ASwitchsHandleSlidesToTheSideOfItsState) {
  auto* toggle = Put<Toggle>("toggle", 0);
  toggle->SetIsOn(true);
  // The switch is assembled while inactive and already on, so the handle must find its side from
  // the state and not from a change.
  toggle->SetActive(false);
  auto* slide = toggle->Owner()->Add<ToggleButtonSlide>();
  Template::Build("Switch", toggle->Owner());
  toggle->SetActive(true);
  auto* handle = RectTransform::Of(toggle->Owner()->FindChild("handle"));
  // Keeps a layout from placing the handle, so that the slide alone moves it from the wrong side,
  // -40, where it is put next.
  handle->Owner()->GetOrAdd<LayoutElement>()->IgnoreLayout = true;
  handle->SetAnchoredPosition({-40, 0});
  Step();
  EXPECT_EQ(handle->AnchoredPosition().X, 40);
  toggle->SetIsOn(false);
  // After 0.09 the handle is still strictly between the two sides, and after 0.19 in all it has
  // arrived.
  Step(0.09);
  EXPECT_LT(std::abs(handle->AnchoredPosition().X), 40);
  Step(0.1);
  EXPECT_EQ(handle->AnchoredPosition().X, -40);
  // Without a duration a single step must bring the handle across.
  slide->SwitchDuration = 0;
  toggle->SetIsOn(true);
  Step();
  EXPECT_EQ(handle->AnchoredPosition().X, 40);
}

TEST_F(IconsTest, ATabsContentComesFromTheTabsSide) {
  auto* group = Screen->Add<ToggleGroup>();
  std::vector<Toggle*> tabs;
  for (int i = 0; i < 3; ++i) {
    // The tabs stand at 600, 400 and 200, in the order in which the controller gets them.
    tabs.push_back(Put<Toggle>(("tab" + std::to_string(i)).c_str(), 600 - 200.f * i));
    tabs.back()->SetGroup(group);
  }
  tabs[0]->SetIsOn(true);
  SceneObject* content = CreateUi("content", Screen);
  content->Add<ToggleChangeController>(tabs, 900);
  const auto x = [&] { return RectTransform::Of(content)->AnchoredPosition().X; };
  Press("tab2");
  EXPECT_GT(x(), 0);
  // The tabs wait for the slide.
  Press("tab1");
  // The press on tab1 came during the slide and was dropped, so tab2 is still on.
  EXPECT_TRUE(tabs[2]->IsOn());
  EXPECT_SOON(*this, x() == 0);
  Tap("tab1");
  // From tab2 back to tab1 the content enters from the negative side; from tab0 to tab2 it came
  // from the positive one.
  EXPECT_LT(x(), 0);
  EXPECT_SOON(*this, x() == 0);
}

}  // namespace
}  // namespace Zorvan
