/*
 * Checks the picture that the engine paints of its canvases: that it is brought up to date piece
 * by piece, and that the result has the right colors. The fixture places a red and a blue image on
 * white, paints once and clears the change list and the counters, so that a test sees what it
 * causes itself. Tests then alter a piece and read Pixel(), which updates the picture first, or
 * run frames with the picture live and look at the draw counts and changed areas.
 */
#include "engine/graphics/Texture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScreenPicture.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

class ScreenPictureTest : public UiTest {
 protected:
  // Counts its Draw() calls and then draws as usual, so a test can tell a piece that was painted
  // again from one that was left alone.
  struct Counted : Image {
    int Drawn = 0;
    void Draw(Painter& painter, const Zorvan::Rect& area) override {
      ++Drawn;
      Image::Draw(painter, area);
    }
  };

  ScreenPictureTest() {
    Screen::Current().Resize(1080, 1920);
    _picture.SetBackground(Color::White());
    _red = Add("Red", {100, 100, 200, 200}, Color(1, 0, 0));
    _blue = Add("Blue", {600, 1000, 100, 100}, Color(0, 0, 1));
    // The first update paints everything. Its changes and draw counts are thrown away here, or
    // they would be added to those of the test.
    _picture.Update();
    _picture.TakeChanges();
    _red->Drawn = _blue->Drawn = 0;
  }
  Counted* Add(const char* name, Rect place, Color color) {
    auto* image = Place(name, place)->Add<Counted>();
    image->SetColor(color);
    return image;
  }
  // Of the picture, from the lower left.
  std::uint32_t Pixel(int x, int y) {
    const Painter& painter = _picture.Update();
    // Rows are stored from the top, hence the flip: y = 150 on a height of 1920 is row 1769. The
    // mask drops the highest byte and leaves red, green and blue.
    return painter.Pixels()[(painter.Height() - 1 - y) * painter.Width() + x] & 0xffffff;
  }

  ScreenPicture& _picture = ScreenPicture::Current();
  Counted* _red;
  Counted* _blue;
};

TEST_F(ScreenPictureTest, OnlyWhatChangedIsDrawnAnew) {
  _picture.SetLive(true);
  Step(5);
  EXPECT_EQ(_red->Drawn + _blue->Drawn, 0);
  EXPECT_TRUE(_picture.TakeChanges().empty());

  _red->SetColor(Color(0, 1, 0));
  Step();
  EXPECT_EQ(_red->Drawn, 1);
  EXPECT_EQ(_blue->Drawn, 0);
  const std::vector<Rect> areas = _picture.TakeChanges();
  ASSERT_EQ(areas.size(), 1u);
  // Areas are counted from the top: the image ends 300 above the bottom, so it starts at 1920 -
  // 300 = 1620. One pixel more on every side gives 1619 and 202.
  EXPECT_EQ(areas[0], Rect(99, 1919 - 300, 202, 202));
  EXPECT_EQ(Pixel(150, 150), 0x00ff00u);
}

TEST_F(ScreenPictureTest, APieceThatFailsHidesNoOther) {
  struct Failing : Image {
    void Draw(Painter&, const Zorvan::Rect&) override { throw std::runtime_error("no picture"); }
  };
  int failures = 0;
  // Replaces the handler from UiTest, which would fail the test at the first exception.
  _app.OnUnobservedFailure = [&](std::exception_ptr) { ++failures; };
  Place("Failing", {100, 100, 50, 50})->Add<Failing>();
  _red->SetColor(Color(0, 1, 0));
  EXPECT_EQ(Pixel(150, 150), 0x00ff00u);
  _blue->SetColor(Color(0, 1, 0));
  EXPECT_EQ(Pixel(650, 1050), 0x00ff00u);
  // The failing piece lies in the red one's area and throws when that is painted. The change of
  // the blue one is far from it, so it isn't drawn, or reported, a second time.
  EXPECT_EQ(failures, 1);
}

TEST_F(ScreenPictureTest, WhateverMovesAPieceShows) {
  const std::function<void()> changes[] = {
      [&] { _red->Owner()->SetLocalPosition(_red->Owner()->LocalPosition() + Vector3{500, 0, 0}); },
      [&] { _red->Owner()->SetLocalScale({0.1f, 0.1f, 1}); },
      [&] { _red->SetActive(false); },
      [&] { _red->SetEnabled(false); },
      [&] { _red->Owner()->Add<CanvasGroup>()->Alpha = 0; },
      [&] { Destroy(_red->Owner()); },
  };
  // The point (290, 290) is just inside the red square's upper right corner, so moving, shrinking
  // or hiding the square uncovers the white ground. Each round starts with a new square; the case
  // that destroys it comes last, because the loop ends there and must not destroy it twice.
  for (const auto& change : changes) {
    EXPECT_EQ(Pixel(290, 290), 0xff0000u);
    change();
    EXPECT_EQ(Pixel(290, 290), 0xffffffu);
    if (_red->IsDestroyed()) break;
    Destroy(_red->Owner());
    _red = Add("Red", {100, 100, 200, 200}, Color(1, 0, 0));
  }
}

TEST_F(ScreenPictureTest, OrderOfSiblingsAndCanvasesShows) {
  Counted* cover = Add("Cover", {100, 100, 200, 200}, Color(0, 0, 1));
  EXPECT_EQ(Pixel(200, 200), 0x0000ffu);
  // The first sibling is painted first, so the cover goes beneath the red image.
  cover->Owner()->SetSiblingIndex(0);
  EXPECT_EQ(Pixel(200, 200), 0xff0000u);
  auto* top = Place("Top", {0, 0, 300, 300}, Canvas::Create("Dialogs", 10)->Owner())->Add<Image>();
  top->SetColor(Color(0, 1, 0));
  EXPECT_EQ(Pixel(200, 200), 0x00ff00u);
  // Between canvases the sort order decides: 20 lifts the red image above the other canvas with
  // its 10.
  _canvas->Get<Canvas>()->SortOrder = 20;
  EXPECT_EQ(Pixel(200, 200), 0xff0000u);
}

TEST_F(ScreenPictureTest, AMaskIsAsRoundAsItsImage) {
  _red->SetCorners(100);
  _red->SetBorder(Color(0, 0, 1), 20);
  _red->Owner()->Add<RectMask>();
  auto* portrait = Place("Portrait", {0, 0, 200, 200}, _red->Owner())->Add<Image>();
  portrait->SetColor(Color(0, 1, 0));
  // Corners of 100 make a circle of the 200 square. (110, 200) is 10 from its left edge and so
  // within the border of 20; (110, 110) is about 127 from the center and so outside, where the
  // child is cut off too.
  EXPECT_EQ(Pixel(200, 200), 0x00ff00u);
  EXPECT_EQ(Pixel(110, 200), 0x0000ffu);  // the border
  EXPECT_EQ(Pixel(110, 110), 0xffffffu);  // the corner
}

TEST_F(ScreenPictureTest, OneRectangleCanBeCapturedAlone) {
  auto* dot = Place("Dot", {0, 150, 50, 50}, _red->Owner())->Add<Image>();
  dot->SetColor(Color(0, 1, 0));
  const auto texture = ScreenPicture::Capture(RectTransform::Of(_red->Owner()), 100, 100);
  // The 200 square is captured at half size, so the dot covers x 0 to 25 and y 75 to 100, counted
  // from the bottom.
  EXPECT_EQ(texture->GetPixel(5, 95), Color32(0, 255, 0));
  EXPECT_EQ(texture->GetPixel(50, 5), Color32(255, 0, 0));
}

}  // namespace
}  // namespace Zorvan
