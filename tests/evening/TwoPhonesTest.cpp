/*
 * Signs one person in on two phones and checks that the later arrival keeps the place while the
 * earlier phone is told of another device, even when the earlier one was cut off and finds its
 * line again afterwards.
 */
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tour/AtHome.h"
#include "tour/ProfileSteps.h"

namespace Zorvan {
namespace {

constexpr const char* Taken = "ほかの端末";

class TwoPhonesTest : public Evening {
 protected:
  static void SetCut(Visitor& visitor, bool isCut) {
    visitor.In([&] { MemoryNetwork::Current().Weather().IsCut = isCut; });
  }
};

TEST_F(TwoPhonesTest, WhoGoesOnByAnotherPhoneIsNotSentAwayWhenTheFirstFindsItsLineAgain) {
  Visitor& riku = Come("リク");
  Visitor& left = Come("ミオ");
  Visitor& taken = TakeOtherPhone("ミオ");
  for (Visitor* one : {&riku, &left}) LeaveHome(*one);
  // The cut comes before the second phone sets out, so the first can't learn of it until its line
  // is back.
  SetCut(left, true);
  LeaveHome(taken);
  Pass(10, 0.1);
  SetCut(left, false);
  left.WaitForText(Taken);
  EXPECT_TRUE(Sees(riku, taken));
  EXPECT_FALSE(taken.IsTextShown(Taken));

  // It is free to go there again, and then this one is the later.
  left.Tap("okButton");
  left.WaitForArrival();
  SettleAtHome(left);
  LeaveHome(left);
  taken.WaitForText(Taken);
}

}  // namespace
}  // namespace Zorvan
