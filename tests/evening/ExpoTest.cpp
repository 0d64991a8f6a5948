/*
 * Leads a newcomer through the Expo's tour on a Saturday and kills the city just as it hands out
 * the binder. The tour must go on after the restart with a single binder owned. A second restart
 * at the pier checks that the fish come back in the same number.
 */
#include "app/events/aquarium/FishBase.h"
#include "engine/core/SceneManager.h"
#include "tests/evening/Company.h"
#include "tests/evening/Evening.h"
#include "tour/ExpoTourSteps.h"
#include "tour/MenuSteps.h"

namespace Zorvan {
namespace {

using namespace ExpoTour;

constexpr std::int32_t Binder = 7204, Saturday = 4, Pier = 13001;

std::size_t CountFish(Visitor& visitor) {
  return visitor.GetApp().Scenes().FindAll<FishBase>().size();
}

class ExpoTest : public Evening {
 protected:
  ExpoTest() : Evening(Saturday) {}
};

TEST_F(ExpoTest, ANewcomerGetsOneBinderThoughTheCityDiesOverIt) {
  Visitor& mio = ComeToTheExpo("ミオ");
  Listen(mio);
  Listen(mio);
  AskProfessor(mio);
  // The city stores the item and dies before it answers, so the app cannot know whether the binder
  // was given.
  Town.DieAfter("/zivazExpo/item/add");
  Listen(mio);
  mio.WaitForText("通信エラー");
  Pass(10);
  Town.Start();
  mio.WaitFor("itemNameText");
  mio.Tap("okButton");

  Listen(mio);
  OpenBinder(mio);
  Listen(mio);
  CloseBinder(mio);
  Listen(mio);
  Listen(mio);
  GetStamp(mio);
  Listen(mio);
  mio.Until([&] { return mio.SceneName() == "City"; }, "the Expo");
  mio.Until(
      [&] {
        // Closes however many tips come, until the menu can be pressed.
        if (mio.CanPress("closeButton")) mio.Press("closeButton");
        return mio.CanPress(MenuButton);
      },
      "the end of the tips");

  mio.GoTo(Pier);
  mio.StandAt({-29.6f, 0, 2.2f});
  // The fish come one by one.
  mio.Step(30);
  const std::size_t fish = CountFish(mio);
  EXPECT_GT(fish, 20u);
  RestartCity(5);
  GetBack(mio);
  // Fewer would mean fish lost with the connection, more that old ones stayed beside the new.
  EXPECT_EQ(CountFish(mio), fish);
  EXPECT_EQ(Owned(mio, Binder), 1);
  ExpectBooksInOrder(mio);
  GoHomeByMenu(mio);
}

}  // namespace
}  // namespace Zorvan
