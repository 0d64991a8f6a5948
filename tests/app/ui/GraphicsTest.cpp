/*
 * Checks pictures, panels, layout helpers and widgets that a scene gets at run time. The fixture's
 * Make puts plain objects under one canvas, and the tests add a component, set its fields and read
 * back sizes, opacity, text or which objects can be found. Effects that take time are awaited with
 * Until, EXPECT_SOON or steps, while layout results can be read at once or after a step. One test
 * reads the pixels of the drawn screen instead.
 */
#include "app/ui/graphics/AdaptiveUIImage.h"
#include "app/ui/graphics/HyperLinkUI.h"
#include "app/ui/graphics/ImageNumberController.h"
#include "app/ui/layout/KindUi.h"
#include "app/ui/unused/BackGroundResizer.h"
#include "app/ui/unused/BackgroundController.h"
#include "app/ui/unused/ButtonLayoutController.h"
#include "app/ui/unused/CircleImage.h"
#include "app/ui/unused/HeaderSizeController.h"
#include "app/ui/unused/RuntimeWidgetGenerator.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/video/VideoClip.h"
#include "engine/video/VideoPlayer.h"
#include "tests/engine/video/TestFilm.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

class GraphicsTest : public AppTest {
 protected:
  // The default size matters to callers: the header test below counts on a page 100 high.
  SceneObject* Make(const std::string& name, Vector2 size = {100, 100}) {
    SceneObject* object = CreateUi(name, _canvas->Owner());
    RectTransform::Of(object)->SetSize(size);
    return object;
  }

  Canvas* _canvas = Canvas::Create("Screen");
};

TEST_F(GraphicsTest, AStillBackgroundGivesWayToItsFilm) {
  auto* background = Make("background")->Add<BackgroundController>();
  background->BackgroundImage = Make("picture");
  background->Video = Make("film")->Add<VideoPlayer>();
  background->Video->SetClip(VideoClip::FromFile(TestFilm::Make(25), "waves"));
  EXPECT_TRUE(background->BackgroundImage->IsActive());
  // The picture must stay until the film takes over, so that there is no gap between them; it was
  // still active just after the clip was set.
  Until([&] { return !background->BackgroundImage->IsActive(); }, "the film");
  EXPECT_TRUE(background->Video->IsPlaying());
}

TEST_F(GraphicsTest, AFadingPanelTurnsBackFromWhereItIs) {
  auto* panel = Make("panel")->Add<KindUi>();
  const auto* group = panel->Get<CanvasGroup>();
  EXPECT_SOON(*this, group->Alpha == 1);
  panel->Hide();
  Step(0.1);
  EXPECT_NEAR(group->Alpha, 0.5f, 0.1);
  // Show interrupts the fade at about half opacity, and the panel has to come back to 1 from
  // there.
  panel->Show();
  EXPECT_SOON(*this, group->Alpha == 1);
  // With Destroy the panel is removed once it is hidden, so panel and group must not be used after
  // this.
  panel->WhenHidden = KindUi::HideType::Destroy;
  panel->Hide();
  EXPECT_SOON(*this, Find("panel") == nullptr);
}

TEST_F(GraphicsTest, ADiscShowsOnlyItsPartInColour) {
  auto* disc = Make("disc", {200, 200})->Add<CircleImage>();
  disc->SetColor(Color::Rgb(0xff0000));
  disc->SetShowPercent(0.5f);
  Step();
  const Painter& picture = ScreenPicture::Current().Update();
  const auto redAt = [&](int x, int y) {
    // Pixels are stored row by row, and red is in bits 16 to 23 of each.
    return picture.Pixels()[y * picture.Width() + x] >> 16 & 255;
  };
  // Both points are in the same column, 90 rows above and below row 960, so they lie within the
  // radius of 100 of a disc centred there. At half, only the upper one keeps its full red.
  EXPECT_GT(redAt(540, 870), 180);  // the upper half
  EXPECT_LT(redAt(540, 1050), 100);
}

TEST_F(GraphicsTest, APictureShrinksIntoItsParentButNeverGrows) {
  SceneObject* frame = Make("frame", {200, 100});
  SceneObject* object = CreateUi("picture", frame);
  auto* image = object->Add<Image>();
  auto* adaptive = object->Add<AdaptiveUIImage>();
  // The frame is 200 by 100. A 400 by 100 picture is scaled by 200/400 to 200 by 50. A 400 by 400
  // one takes the smaller factor, 100/400, and becomes 100 by 100; when height is not adapted,
  // only the width counts, and it becomes 200 by 200, taller than the frame. The 50 by 40 picture
  // fits and is not enlarged.
  struct {
    int Width, Height;
    bool AdaptsHeight;
    Vector2 Size;
  } cases[] = {{50, 40, true, {50, 40}},
               {400, 100, true, {200, 50}},
               {400, 400, true, {100, 100}},
               {400, 400, false, {200, 200}}};
  for (const auto& expected : cases) {
    image->SetSprite(
        std::make_shared<Sprite>(std::make_shared<Texture>(expected.Width, expected.Height)));
    adaptive->IsAdaptHeight = expected.AdaptsHeight;
    adaptive->OnImageAdaptive();
    EXPECT_EQ(image->Rect()->Size(), expected.Size);
  }
}

TEST_F(GraphicsTest, ABackgroundKeepsItsProportionsOverItsParent) {
  SceneObject* frame = Make("frame", {1000, 2000});
  SceneObject* background = CreateUi("background", frame);
  RectTransform::Of(background)->Stretch();
  background->Add<BackGroundResizer>();
  Step();
  // The width follows the parent and the height comes from a fixed ratio of about 2.165, so 1000
  // gives 2164.9. Plain stretching would have given 2000.
  EXPECT_NEAR(RectTransform::Of(background)->Height(), 2164.9f, 0.1);
  EXPECT_EQ(RectTransform::Of(background)->Width(), 1000);
}

TEST_F(GraphicsTest, AMenuLevelHasItsOwnTitleAndGivesBackTheFirstOne) {
  auto* title = Make("title")->Add<Text>();
  title->SetText("Menu");
  auto* shops = CreateWidget<Button>("shops", _canvas->Owner());
  shops->SetLabel("Shops");
  auto* back = CreateWidget<Button>("back", _canvas->Owner());
  auto* close = CreateWidget<Button>("close", _canvas->Owner());
  // Moved apart so that the buttons do not cover each other when they are pressed.
  RectTransform::Of(back->Owner())->SetAnchoredPosition({0, 300});
  RectTransform::Of(close->Owner())->SetAnchoredPosition({0, 600});
  back->SetActive(false);
  auto* level = shops->Owner()->Add<ButtonLayoutController>();
  level->RootButtons = {shops->Owner()};
  level->ReturnButton = back;
  level->CloseButton = close;
  level->TitleText = title;
  Step();
  Press("shops");
  // The level takes its title from the label of the button that opened it, and hides the close
  // button. Going back restores both the first title and the root button.
  EXPECT_SOON(*this, TextOf("title") == "Shops");
  EXPECT_EQ(Find("close"), nullptr);
  Press("back");
  EXPECT_SOON(*this, TextOf("title") == "Menu");
  EXPECT_NE(Find("shops"), nullptr);
}

TEST_F(GraphicsTest, SmallHelpers) {
  SceneObject* number = Make("number");
  // The digit pictures are found by their names, "0" to "9".
  for (int i = 0; i < 10; ++i) CreateUi(std::to_string(i), number);
  auto* digits = number->Add<ImageNumberController>();
  digits->SetValue(7, true);
  EXPECT_EQ(Find("3"), nullptr);
  EXPECT_NE(Find("7"), nullptr);
  // The flag given with the 7 dims the whole number to 0.2.
  EXPECT_FLOAT_EQ(number->Get<CanvasGroup>()->Alpha, 0.2f);
  // There is no child for 12, so the 7 goes and nothing takes its place.
  digits->SetValue(12, false);
  EXPECT_EQ(Find("7"), nullptr);

  auto* header = Make("page")->Add<HeaderSizeController>();
  SceneObject* body = CreateUi("body", header->Owner());
  RectTransform::Of(body)->Stretch();
  header->Body = RectTransform::Of(body);
  header->SetSize(30);
  // The page is 100 high and the header takes 30 of it, which leaves 70 for the stretched body.
  EXPECT_EQ(RectTransform::Of(body)->Height(), 70);

  auto* text = Make("text", {400, 60})->Add<Text>();
  text->SetText("<link=\"here\">Tap here and there, anywhere</link>");
  std::string tapped;
  text->Owner()->Add<HyperLinkUI>()->OnClick.AddListener(
      [&](const std::string& link) { tapped = link; });
  Step();
  Press("text");
  // The listener receives the id from the link tag, not the words on the screen.
  EXPECT_EQ(tapped, "here");
}

TEST_F(GraphicsTest, AScenesWidgetsAppearWhereTheyBelong) {
  GetApp().Scenes().Register("Shop", [] { CreateUi("Header", Canvas::Create("Screen")->Owner()); });
  SceneObject* resident = SceneObject::Create("resident");
  // Loading a scene would otherwise remove the object that carries the generator.
  GetApp().Scenes().KeepAcrossScenes(resident);
  int clicked = 0;
  auto* generator = resident->Add<RuntimeWidgetGenerator>();
  // The scene creates a Header but no Footer. The entry whose parent is missing must be passed
  // over, so a single widget appears, under the Header.
  for (const char* path : {"Screen/Header", "Screen/Footer"}) {
    generator->RuntimeWidgets.push_back({.SceneName = "Shop", .ParentPath = path, .Label = path});
    // The listener is added to the stored entry, since the temporary given to push_back is gone by
    // now.
    generator->RuntimeWidgets.back().OnClicked.AddListener([&] { ++clicked; });
  }
  GetApp().Scenes().LoadAsync("Shop").Forget();
  Step();
  Step();
  EXPECT_EQ(Find("Header")->Children().size(), 1u);
  Press(Find("Header")->Children()[0]);
  EXPECT_EQ(clicked, 1);
}

}  // namespace
}  // namespace Zorvan
