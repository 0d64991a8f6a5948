/*
 * Opens the crop screen with a picture, presses, drags and types as a user would, and looks at the
 * pixels of the part that is handed over. OnLeave keeps that part in Part and sets IsLeft, which
 * tells closing without a choice from not having left at all.
 */
#include "desktop/gallery/CropScreen.h"
#include "engine/assets/Template.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

constexpr Color32 Red{255, 0, 0}, Blue{0, 0, 255};

class CropScreenTest : public AppTest {
 protected:
  std::shared_ptr<Texture> Part;
  bool IsLeft = false;
  CropScreen* Screen = Template::Instantiate<CropScreen>(Canvas::Create("crop")->Owner());

  // Blue on the right, from a little beyond the middle.
  void Open(bool isRound) {
    Screen->OnLeave = [this](std::shared_ptr<Texture> part) {
      Part = part;
      IsLeft = true;
    };
    auto picture = std::make_shared<Texture>(400, 100, Red);
    picture->SetPixels(260, 0, 140, 100, std::vector<Color32>(140 * 100, Blue));
    Screen->Open(picture, {60, 30}, isRound);
    Step();
  }
  Color32 At(int x, int y) { return Part->GetPixel(x, y); }
};

TEST_F(CropScreenTest, TheUserMovesAndEnlargesThePart) {
  Open(false);
  Press("okButton");
  ASSERT_EQ(Part->Width(), 60);
  ASSERT_EQ(Part->Height(), 30);
  // The largest part of 2:1 in the middle of 400 x 100 is 200 wide, from 100 to 300. Column 2 of
  // 60 shows about 108, which is red, and column 57 about 292, which is beyond 260 and blue.
  EXPECT_EQ(At(2, 15), Red);
  EXPECT_EQ(At(57, 15), Blue);

  Press("zoomSlider");
  Press("okButton");
  EXPECT_EQ(At(2, 15), Red);
  // Enlarged so that it is, say, 100 wide, the part ends at 250, before the blue begins.
  EXPECT_EQ(At(57, 15), Red);

  // Pulling the picture to the left shows its right end, and nothing beyond.
  Drag("frame", {-2000, 300});
  Press("okButton");
  EXPECT_EQ(At(0, 0), Blue);
  EXPECT_EQ(At(59, 29), Blue);
}

TEST_F(CropScreenTest, ARoundPartHasNothingInItsCorners) {
  Open(true);
  Press("okButton");
  EXPECT_EQ(At(0, 0).A, 0);
  EXPECT_EQ(At(59, 29).A, 0);
  // Close to the edge, but at half height, where the round is widest.
  EXPECT_EQ(At(2, 15), Red);
}

TEST_F(CropScreenTest, ClosingChoosesNothing) {
  Open(false);
  Press("closeButton");
  EXPECT_TRUE(IsLeft);
  EXPECT_FALSE(Part);
}

TEST_F(CropScreenTest, TheEnterKeyTakesThePart) {
  Open(false);
  Step(1);
  Input::Current().FeedKey(Key::Enter, true);
  Step();
  EXPECT_TRUE(Part);
}

}  // namespace
}  // namespace Zorvan
