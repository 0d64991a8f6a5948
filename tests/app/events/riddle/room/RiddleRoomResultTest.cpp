/*
 * Shows the pages that end a riddle room, for success, with and without rewards to collect, and
 * for failure, and follows their buttons until the visitor stands at the exit. Each page is
 * instantiated on a canvas of its own, given its event through Init and then shown; ShowAsync is
 * not awaited, because the test itself must press the buttons that let it go on. A last test
 * swipes through a page of tips.
 */
#include "app/events/riddle/room/RiddleRoomFailedResult.h"
#include "app/events/riddle/room/RiddleRoomRewardDialog.h"
#include "app/events/riddle/room/RiddleRoomSuccessResult.h"
#include "app/events/unused/RiddleRoomTipsItem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/masterdata/controllers/MasterRiddleRoomTipController.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

class RiddleRoomResultTest : public PlaceTest {
 protected:
  RiddleRoomResultTest()
      : PlaceTest([](AllMasterdata& master) {
          // Of three rewards one is gone from the city.
          master.MasterRiddleRoomEventRewards = {
              {1, 1, 6034, 1}, {2, 1, 999'999, 1}, {3, 1, 7201, 3}};
          MasterRiddleRoomEvent& riddle = master.MasterRiddleRoomEvents.Edit()[0];
          riddle.ExitAreaId = TestPlace;
          // In thousandths, so the visitor must come out at {5, 0, 5}, which ExpectWayOut checks
          // to within 1.
          riddle.ExitSpawnPointX = riddle.ExitSpawnPointZ = 5000;
        }) {}

  template <class T>
  T* Create() {
    return Template::Instantiate<T>(Screen->Owner());
  }
  const MasterRiddleRoomEvent& Event(std::int32_t id = 1) {
    return *MasterDataManager::Current().RiddleRoomEvent->GetRecordById(id);
  }
  void ExpectWayOut() {
    Mio.WaitForArrival();
    EXPECT_LT(Vector3::Distance(Mio.Position(), {5, 0, 5}), 1);
  }

  Visitor& Mio = Arrive();
  // One layer above the global interface, so that the pages are not covered by it.
  Canvas* Screen = Canvas::Create("Results", UiLayers::GlobalUi + 1);
};

TEST_F(RiddleRoomResultTest, TheFirstSolutionLeadsToTheRewardsAndOut) {
  auto* result = Create<RiddleRoomSuccessResult>();
  result->Init(Event(), false);
  // Init only fills the page; the button must not be found before ShowAsync.
  EXPECT_FALSE(Mio.Find("confirmBtn"));
  result->ShowAsync().Forget();
  Mio.WaitFor("confirmBtn");
  EXPECT_TRUE(Mio.IsTextShown("報酬を受け取る"));
  Mio.Tap("confirmBtn");
  Mio.WaitFor("closeButton");
  EXPECT_TRUE(Mio.IsTextShown("金魚ばち"));
  // Three rows were set up, and the one for 999'999 has to be left out without harm to the other
  // two.
  EXPECT_EQ(RiddleRoomRewardDialog::RewardsOf(Event()).size(), 2);
  // It leads on as the button does.
  Mio.PressBack();
  ExpectWayOut();
}

TEST_F(RiddleRoomResultTest, TheEnterKeyLeadsFromTheSolutionOut) {
  auto* result = Create<RiddleRoomSuccessResult>();
  result->Init(Event(), false);
  result->ShowAsync().Forget();
  for (const char* button : {"confirmBtn", "closeButton"}) {
    Mio.WaitUntilReady(button);
    Mio.Step(1);
    // The key goes down and up with a step after each, so the second page gets a press of its own
    // and not a key still held from the first.
    for (const bool isDown : {true, false}) {
      Mio.In([=] { Input::Current().FeedKey(Key::Enter, isDown); });
      Mio.Step(.1);
    }
  }
  ExpectWayOut();
}

TEST_F(RiddleRoomResultTest, WhoHadThemBeforeJustLeaves) {
  auto* result = Create<RiddleRoomSuccessResult>();
  // The flag is true here, so the button says something else and leads straight out, with no
  // reward dialog between.
  result->Init(Event(), true);
  result->ShowAsync().Forget();
  Mio.WaitFor("confirmBtn");
  EXPECT_TRUE(Mio.IsTextShown("確認"));
  Mio.Tap("confirmBtn");
  ExpectWayOut();
}

TEST_F(RiddleRoomResultTest, AFailureLeadsOutToo) {
  auto* result = Create<RiddleRoomFailedResult>();
  result->Init(Event());
  result->ShowAsync().Forget();
  Mio.WaitFor("confirmBtn");
  Mio.Tap("confirmBtn");
  ExpectWayOut();
}

TEST_F(RiddleRoomResultTest, ATipIsTurnedByALongSwipe) {
  auto* page = Create<RiddleRoomTipsItem>();
  const MasterRiddleRoomTip* tip =
      MasterDataManager::Current().RiddleRoomTip->GetRecordsByGroupId(1).FirstOrNone();
  std::vector<bool> turns;
  page->Setup(tip, [&](bool isRight) { turns.push_back(isRight); });
  Mio.WaitForText(tip->Text.Str());
  auto* swipe = page->GetInChildren<SwipeDetector>();
  // Calls the swipe event directly with an end point that lies the given way from where the drag
  // began, so the length is exact.
  const auto drag = [&](float way) {
    swipe->OnSwipe.Invoke(
        swipe->BeginDragPosition() + Vector2{way, 0},
        way > 0 ? SwipeDetector::SwipeDirection::Right : SwipeDetector::SwipeDirection::Left);
  };
  drag(99);
  // The limit belongs to the turn: 99 does nothing, 100 turns right and -100 turns left, which
  // leaves two entries.
  drag(100);
  drag(-100);
  EXPECT_EQ(turns, (std::vector{true, false}));
  // Setting up without a tip must clear the old text, and it takes no callback either.
  page->Setup(nullptr, nullptr);
  EXPECT_FALSE(Mio.IsTextShown(tip->Text.Str()));
}

}  // namespace
}  // namespace Zorvan
