/*
 * Feeds markup to an XMLPanel and checks what a reader would notice: its height, when it scrolls,
 * what a tap opens and how pictures are placed. The fixture builds a panel of 800 by 400 and
 * answers its downloads itself, counting them by address. Taps go through the real input at points
 * measured on a row, and opened links are read back from the device's browser. Layout and
 * downloads need frames, so the tests step or wait before they measure.
 */
#include "app/ui/rich/XMLPanel.h"

#include "app/ui/rich/XMLContentDialog.h"
#include "app/ui/rich/XMLTextureProvider.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScreenPicture.h"
#include "engine/window/Screen.h"
#include "tests/support/AppTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

std::string Lines(int count) {
  std::string rows;
  for (int i = 0; i < count; ++i) rows += "<div>A line</div>";
  return "<post>" + rows + "</post>";
}

class XMLPanelTest : public AppTest {
 protected:
  XMLPanelTest()
      : AppTest({.HttpHandler =
                     [this](const HttpRequest& request) {
                       // Counted before the answer is chosen, so refused addresses count as well.
                       ++Downloads[request.Url];
                       if (!request.Url.ends_with(".png")) return HttpResponse::Answer(404);
                       // Twice as wide as high; the sizes in the picture test follow from this
                       // shape.
                       return HttpResponse::Answer(200, Texture(1000, 500).EncodePng());
                     },
                 .HttpDelay = [](const HttpRequest&) { return 0.1; }}) {
    SceneObject* panel = CreateUi("panel", Canvas::Create("Screen")->Owner());
    RectTransform::Of(panel)->SetSize({800, 400});
    Panel = panel->Add<XMLPanel>();
    Panel->BuildParts();
  }
  LoopList<XMLItem>& List() { return *Panel->GetInChildren<LoopList<XMLItem>>(); }
  // From the row's upper left corner.
  void PressPart(int row, float x, float y) {
    const Rect rect = RectTransform::Of(List().ItemOf(row)->Owner())->WorldRect();
    // World heights grow upwards while y is given downwards from the row's top, so it is taken off
    // MaxY.
    const Vector2 point{rect.X + x, rect.MaxY() - y};
    Input::Current().FeedTouch(0, TouchPhase::Began, point);
    Input::Current().FeedTouch(0, TouchPhase::Ended, point);
    Frames(3);
  }
  const std::vector<std::string>& Opened() { return Platform::Current().Device().Browser->Opened; }

  std::map<std::string, int> Downloads;
  XMLPanel* Panel;
};

TEST_F(XMLPanelTest, ItsHeightFollowsTheTextWithinLimits) {
  Panel->SetXMLString(Lines(2));
  // Two lines would need less; 400 is the lower limit and 1250 the upper one on the upright
  // screen.
  EXPECT_EQ(Panel->XmlContentHeight(), 400);
  Panel->SetXMLString(Lines(18));
  EXPECT_GT(Panel->XmlContentHeight(), 600);
  EXPECT_LT(Panel->XmlContentHeight(), 1250);
  Panel->SetXMLString(Lines(100));
  EXPECT_EQ(Panel->XmlContentHeight(), 1250);
  Screen::Current().Resize(1920, 1080);
  // The turned screen has a lower limit at the top: the same 100 lines now get 600, without the
  // text being set again.
  EXPECT_EQ(Panel->XmlContentHeight(), 600);
}

TEST_F(XMLPanelTest, ItScrollsOnlyWhatIsLongerThanItAlsoAfterATurn) {
  const auto scrolls = [&](const std::string& text, float width) {
    // An empty text means keeping the current one and changing only the width.
    if (!text.empty()) Panel->SetXMLString(text);
    RectTransform::Of(Panel->Owner())->SetSize(Axis::Horizontal, width);
    AwaitRest(*this);
    return List().Vertical;
  };
  EXPECT_FALSE(scrolls(Lines(2), 800));
  EXPECT_TRUE(scrolls(Lines(100), 800));
  std::string words;
  for (int i = 0; i < 120; ++i) words += "word ";
  EXPECT_FALSE(scrolls("<post><div>" + words + "</div></post>", 800));
  EXPECT_TRUE(scrolls("", 120)) << "the same text in a narrow column";
  EXPECT_FALSE(scrolls("", 800));
}

TEST_F(XMLPanelTest, TapsFollowTheRunOrTheRow) {
  Panel->SetXMLString(
      R"(<post><div>Read <span link="https://run">all of this</span></div>)"
      R"(<ul><li link="https://row">row</li><li link="https://x" scene="City">both</li></ul></post>)");
  Step();
  // This point lies on "Read", before the linked run, so nothing may open.
  PressPart(0, 20, 15);
  EXPECT_TRUE(Opened().empty());
  PressPart(0, 120, 15);
  // A link on the list item covers the whole row, even far right of its short text.
  PressPart(1, 700, 15);
  // With a scene beside the link, the tap must not go to the browser.
  PressPart(2, 700, 15);
  EXPECT_EQ(Opened(), (std::vector<std::string>{"https://run", "https://row"}));
}

TEST_F(XMLPanelTest, ALinkBlockShowsItsLinesEachWithAnArrowAndLeadsWhereItsFirstLinkDoes) {
  Panel->SetXMLString(
      R"(<post><link><div link="https://block">Read on</div></link>)"
      R"(<link><div>One</div><div>Two</div></link></post>)");
  Step();
  const auto arrows = [&](int row) {
    const auto isArrow = [](Image* image) { return image->Owner()->Name() == "arrowIcon"; };
    return std::ranges::count_if(List().ItemOf(row)->Owner()->AllInChildren<Image>(), isArrow);
  };
  EXPECT_EQ(arrows(0), 1);
  EXPECT_EQ(arrows(1), 2);
  PressPart(0, 700, 30);
  EXPECT_EQ(Opened(), (std::vector<std::string>{"https://block"}));

  auto* block = List().ItemOf(0)->GetInChildren<XMLLinkContent>();
  const auto height = [&] {
    Step();
    return RectTransform::Of(block->Owner())->Height();
  };
  const float own = height();
  block->SetRectTransformHeight(200);
  // The row is 8 higher than the height asked for.
  EXPECT_EQ(height(), 208);
  Panel->SetXMLString(R"(<post><link><div>Another</div></link></post>)");
  // New markup must clear the height forced on the block, or the next text would inherit 200.
  EXPECT_EQ(height(), own);
}

TEST_F(XMLPanelTest, PicturesAreLoadedOnceAndKeepTheirShape) {
  Panel->SetXMLString(
      R"(<post><img src="https://a.png" height="100"/><img src="https://a.png"/>)"
      R"(<img src="https://a.png" width="300" align="right"/><img src="https://missing"/></post>)");
  // The visible rows come to 100 + 400 + 150, more than the panel's first 400; the extra height
  // gives all of them an item to measure.
  Panel->SetXmlPanelHeight(1250);
  const Task<> shown = Panel->WaitForAllAsync();
  // The address that is answered with 404 must not keep the wait from ending.
  Until([&] { return !shown.IsPending(); }, "pictures");
  Step();
  const auto place = [&](int row) {
    return RectTransform::Of(List().ItemOf(row)->GetInChildren<RawImage>()->Owner())->WorldRect();
  };
  // One given side sets the other: height 100 gives width 200, and width 300 gives height 150.
  // With neither, the picture fills the panel's 800.
  EXPECT_EQ(place(0).Size(), Vector2(200, 100));
  EXPECT_EQ(place(1).Size(), Vector2(800, 400));
  EXPECT_EQ(place(2).Size(), Vector2(300, 150));
  // Centred, so (800 - 200) / 2 from the left; the right-aligned one starts at 800 - 300.
  EXPECT_NEAR(place(0).X - place(1).X, 300, 0.01);
  EXPECT_NEAR(place(2).X - place(1).X, 500, 0.01);
  EXPECT_EQ(Downloads["https://a.png"], 1);
}

TEST_F(XMLPanelTest, HostileRowsShowWithoutHarm) {
  for (const char* row :
       {"<div font-size=\"2000000000\">big</div>", "<div font-size=\"-5\">less</div>",
        "<div font-size=\"0\">none</div>", "<div padding=\"1e30\">wide</div>",
        "<div padding=\"nan\">odd</div>", "<div padding=\"-900\">in</div>",
        "<img src=\"https://a.png\" width=\"2000000000\" height=\"2000000000\"/>",
        "<img src=\"\"/>", "<div><emoji><emoji>x</emoji></emoji><s link=\"x\"/></div>",
        "<div bg-src=\"templates/XMLItem.ui\">no picture</div>",
        "<div>&lt;size=999999999&gt;tag&lt;/size&gt;&lt;color=#zz&gt;&lt;/b&gt;</div>"}) {
    Panel->SetXMLString("<post>" + std::string(row) + "<div>end</div></post>");
    AwaitRest(*this);
    ScreenPicture::Current().Update();
    // Whatever the odd row does, it stays one row and the "end" row after it is still read.
    EXPECT_EQ(List().Rows().size(), 2u) << row;
  }
}

}  // namespace
}  // namespace Zorvan
