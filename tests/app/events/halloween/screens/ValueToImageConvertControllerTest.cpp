/*
 * Checks how a number is laid out as a row of digit pictures, and that changing it leaves no old
 * digits behind. A plain texture is enough, since a digit is recognised by where its sprite was
 * cut and not by what it shows.
 */
#include "app/events/halloween/screens/ValueToImageConvertController.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

constexpr int DigitWidth = 20;

class NumberOfPicturesTest : public AppTest {
 protected:
  NumberOfPicturesTest() {
    Number->SetValueSprite(
        ValueToImageConvertController::Cut(std::make_shared<Texture>(DigitWidth * 10, 30)));
  }
  // Hidden digits stay among the children, so they are taken out before counting.
  std::vector<SceneObject*> Shown() {
    std::vector<SceneObject*> digits = Number->Owner()->Children();
    std::erase_if(digits, [](const SceneObject* digit) { return !digit->IsActiveSelf(); });
    return digits;
  }
  static int ValueOf(const SceneObject* digit) {
    return static_cast<int>(digit->Get<Image>()->GetSprite()->Area().X) / DigitWidth;
  }

  ValueToImageConvertController* Number = CreateUi("number")->Add<ValueToImageConvertController>();
};

TEST_F(NumberOfPicturesTest, TheLastDigitLiesAtTheOriginAndOthersToTheLeft) {
  // With true a single digit is filled up to two, so 5 becomes 0 and 5. Each place lies 0.8 of a
  // width further left, here -16.
  Number->SetValue(5, true);
  ASSERT_EQ(Shown().size(), 2u);
  EXPECT_EQ(ValueOf(Shown()[0]), 0);
  EXPECT_FLOAT_EQ(Shown()[0]->LocalPosition().X, -0.8f * DigitWidth);
  EXPECT_EQ(ValueOf(Shown()[1]), 5);
  EXPECT_EQ(Shown()[1]->LocalPosition().X, 0);
}

TEST_F(NumberOfPicturesTest, AShorterNumberLeavesNothingOfTheLongerOne) {
  Number->SetValue(123, true);
  EXPECT_EQ(Number->GetShowObjectCount(), 3);
  Number->SetValue(7, false);
  ASSERT_EQ(Number->GetShowObjectCount(), 1);
  EXPECT_EQ(ValueOf(Shown()[0]), 7);
  Number->SetValue(-1, true);
  EXPECT_EQ(Number->GetShowObjectCount(), 0);
}

TEST_F(NumberOfPicturesTest, ALostPictureOrNoneAtAllShowsNothing) {
  Number->SetValue(12, false);
  // Takes away the tens digit, so the 3 of 34 has no picture to go to.
  Destroy(Shown()[0]);
  Number->SetValue(34, false);
  for (const SceneObject* digit : Shown()) EXPECT_NE(ValueOf(digit), 3);
  Number->DeleteObjects();
  Number->SetValueSprite({});
  Number->SetValue(5, false);
  EXPECT_EQ(Number->GetShowObjectCount(), 0);
}

}  // namespace
}  // namespace Zorvan
