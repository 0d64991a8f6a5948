// The guided tour of the Expo, and every way out of it.
#include <gtest/gtest.h>

#include "app/ui/screens/SharedScreens.h"
#include "tour/ExpoTourSteps.h"
#include "tour/Outing.h"

namespace Zorvan {
namespace {

using namespace ExpoTour;

constexpr std::int32_t AtThePier = 13001;

class ExpoTutorialTest : public testing::Test {
 protected:
  ExpoTutorialTest() { Out.SetTime(Noon); }
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  // As the move menu does.
  void Begin() {
    const bool isLedThere =
        Mio.Await([] { return SharedScreen<ExpoTutorialParam>::OpenAsync({AtThePier}); });
    EXPECT_TRUE(isLedThere);
    Mio.Tap("okButton");
    Mio.WaitForArrival();
    EXPECT_EQ(Mio.SceneName(), "ExpoTutorial");
  }

  Outing Out;
  Visitor& Mio = Out.SignIn();
};

TEST_F(ExpoTutorialTest, LeadsFromTheFilmToTheExpo) {
  Begin();
  EXPECT_TRUE(Mio.Find("ExpoTutorialMovie/picture"));
  Listen(Mio);
  Listen(Mio);
  AskProfessor(Mio);
  Listen(Mio);
  Mio.Tap("okButton");
  Listen(Mio);
  OpenBinder(Mio);
  Listen(Mio);
  CloseBinder(Mio);
  Listen(Mio);
  Listen(Mio);
  GetStamp(Mio);
  Listen(Mio);
  Mio.WaitForArrival();
  EXPECT_EQ(Mio.SceneName(), "City");
}

}  // namespace
}  // namespace Zorvan
