/*
 * Swipes, taps and resizes a carousel of text cards and checks which card comes to rest in the
 * middle. The carousel tells a card its place, where 0.5 is the middle of the view, and Places
 * collects these values. Show and Swipe wait for rest, so the expectations see settled cards.
 */
#include <cmath>

#include "app/ui/lists/Carousel.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class PlaceCard : public ScrollItemBase<std::string>, public ICarouselCell {
 public:
  void OnPositionUpdated(float place) override { Place = place; }
  // Stays at -1 until the carousel first tells the card where it is.
  float Place = -1;

 private:
  void OnUpdateItemData(const std::string& row) override { _nameText->SetText(row); }
  ELEMENT(Text, _nameText);
};

class CarouselTest : public AppTest {
 protected:
  CarouselTest() {
    RectTransform::Of(Cards->Owner())->SetSize({1000, 400});
    Cards->Items.OnClickRow.AddListener([this](const std::string& row) { Clicked += row; });
    Step();
  }
  void Show(std::vector<std::string> rows) {
    Cards->SetRows(std::move(rows));
    AwaitRest(*this);
  }
  // From the middle, in a moment that is long for a flick.
  void Swipe(float way) {
    Drag("cards", {way, 0}, 0.6);
    AwaitRest(*this);
  }
  std::vector<float> Places() const {
    // Rounded to hundredths, so that the places can be compared exactly.
    std::vector<float> places;
    for (int i = 0; i < Cards->Count(); ++i)
      places.push_back(std::round(Cards->ItemOf(i)->Place * 100) / 100);
    return places;
  }

  Carousel<PlaceCard>* Cards =
      CreateWidget<Carousel<PlaceCard>>("cards", Canvas::Create("Screen")->Owner());
  std::string Clicked;
};

TEST_F(CarouselTest, GoesRoundAndRestsOnACard) {
  Cards->CellPart = 0.5f;
  Show({"a", "b", "c", "d", "e"});
  // With half the width per card, b stands at 1 and c at 1.5, while d and e come round on the left
  // at -0.5 and 0.
  EXPECT_EQ(Places(), (std::vector<float>{0.5f, 1, 1.5f, -0.5f, 0}));
  // A card takes 500 of the 1000 units. A swipe of 200 moves on by one, 10 falls back, and twice
  // 300 the other way leads from 1 over 0 to 4.
  Swipe(-200);
  EXPECT_EQ(Cards->CurrentIndex(), 1);
  Swipe(-10);
  EXPECT_EQ(Cards->CurrentIndex(), 1);
  Swipe(300);
  Swipe(300);
  EXPECT_EQ(Cards->CurrentIndex(), 4);
  EXPECT_EQ(Places(), (std::vector<float>{1, 1.5f, -0.5f, 0, 0.5f}));
  // One past the last of five cards wraps round to 0.
  Cards->SnapToIndex(5);
  AwaitRest(*this);
  EXPECT_EQ(Cards->CurrentIndex(), 0);
  Swipe(-900);
  EXPECT_EQ(Cards->CurrentIndex(), 2) << "a long way is more than one card";
}

TEST_F(CarouselTest, ATapBesideTheMiddleGoesOneCardFurther) {
  Cards->CellPart = 0.25f;
  Cards->Loops = false;
  Show({"a", "b", "c"});
  const auto tap = [&](float x) {
    // Measured from the middle of a screen of 1080 by 1920.
    TapAt({540 + x, 960});
    AwaitRest(*this);
  };
  // Cards are 250 apart, so 450 is nearer to the third card than to the second, yet the tap moves
  // on by one only.
  tap(450);
  EXPECT_EQ(Cards->CurrentIndex(), 1);
  tap(250);
  EXPECT_EQ(Cards->CurrentIndex(), 2);
  EXPECT_EQ(Clicked, "");
  tap(0);
  EXPECT_EQ(Clicked, "c");
  Swipe(-200);
  EXPECT_EQ(Cards->CurrentIndex(), 2) << "the end";
  // The carousel stood at 2 and now has one row, so the tap also proves that the index came back
  // into range.
  Cards->SetRows({"x"});
  AwaitRest(*this);
  tap(0);
  EXPECT_EQ(Clicked, "cx");
  Cards->SetRows({});
  AwaitRest(*this);
}

TEST_F(CarouselTest, FitsAnotherWidthWhereItStands) {
  Show({"a", "b", "c"});
  Cards->SnapToIndex(2);
  AwaitRest(*this);
  RectTransform::Of(Cards->Owner())->SetSize({600, 400});
  // A short step instead of waiting for rest: the card must already stand exactly in the middle of
  // the narrower view.
  Step(0.1);
  EXPECT_EQ(Cards->CurrentIndex(), 2);
  EXPECT_EQ(Cards->ItemOf(2)->Place, 0.5f);
}

}  // namespace
}  // namespace Zorvan
