/*
 * Tests what belongs to drawing a fortune: the list of slips, the film that plays during a draw
 * and the effect that other visitors see. The dialogs are opened through a shared helper that
 * hands back their task, so a test can tell the end of the task from the disappearance of the
 * dialog. The effect is announced in one visitor's app and looked for in the scenes of each.
 */
#include "app/economy/rewards/LotteryFxController.h"
#include "app/economy/rewards/RandomLotteryAnimationDialog.h"
#include "app/economy/rewards/RandomLotteryGetInfoDialog.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "engine/core/SceneManager.h"
#include "engine/video/VideoPlayer.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class FortuneTest : public RewardsTest {
 protected:
  // Returns the task of the dialog once the screen is at rest, not its result. The dialog is
  // usually still open then.
  template <class TDialog>
  auto Open(typename TDialog::Argument argument) {
    const auto answer = Me.In([&] { return TDialog::OpenAsync(argument); });
    AwaitRest(Me);
    return answer;
  }
  // Searches that visitor's own scenes and gives null where no effect is playing.
  LotteryFxController* Effect(Visitor& visitor) {
    return visitor.GetApp().Scenes().FindFirst<LotteryFxController>();
  }
};

TEST_F(FortuneTest, SlipsKeepTheirNamesUntilTheyWereDrawn) {
  List<NpcOmikujiGetInfoResponseItems> items;
  items.Add({1, false});
  items.Add({2, true});
  items.Add({99, true});
  const auto answer = Open<RandomLotteryGetInfoDialog>({.Items = items});
  const auto* list = Me.Find<LoopList<RandomLotteryGetInfoItem>>("itemList");
  ASSERT_EQ(list->Rows().size(), 2u);
  const auto nameOf = [&](int row) {
    return list->ItemOf(row)->Owner()->FindDescendant("name")->Get<Text>()->GetText();
  };
  EXPECT_EQ(nameOf(0), "???");
  EXPECT_EQ(nameOf(1), "流れ星");
  Me.Press(list->ItemOf(0)->Owner()->FindDescendant("buttonDetail"));
  AwaitRest(Me);
  EXPECT_EQ(Me.TextOf("title"), "一番星");
  Use("buttonClose");
  Use("okButton");
  EXPECT_TRUE(answer.Result().IsSelect);
}

TEST_F(FortuneTest, TheFilmEndsByItselfAndBeginsAnewAfterAPause) {
  const auto film = Open<RandomLotteryAnimationDialog>({"films/fortune_draw", true});
  EXPECT_TRUE(film.IsPending());
  // The pause sets the film back to its beginning, hence a time below 1.5 after one more second.
  // The task ends before the dialog does, which goes when the film is over.
  Me.GetApp().SetPaused(true);
  Me.GetApp().SetPaused(false);
  Me.Step(1);
  EXPECT_FALSE(film.IsPending());
  ASSERT_TRUE(Me.Find("RandomLotteryAnimationDialog(Clone)"));
  EXPECT_LT(Me.GetApp().Scenes().FindFirst<VideoPlayer>()->Time(), 1.5);
  Me.Step(8);
  EXPECT_FALSE(Me.Find("RandomLotteryAnimationDialog(Clone)"));

  // One that can't be had is reported and left out.
  EXPECT_FALSE(Open<RandomLotteryAnimationDialog>({"films/nowhere", false}).IsPending());
  // Takes the one reported failure out and leaves the list empty.
  EXPECT_EQ(std::exchange(Me.Failures, {}).size(), 1u);
}

TEST_F(FortuneTest, EverybodySeesWhatSomebodyDraws) {
  Visitor& riku = Arrive({.Name = "リク"});
  const auto announce = [&](const std::string& effect, int duration) {
    Me.In([&] {
      LiveCustomEvent::InvokeRandomLotteryEffectEvent(effect, duration, {1, 0, 2},
                                                      Quaternion::Identity());
    });
    Me.Step(1);
  };
  // Not just anything.
  announce("effect/dummy_box", 4000);
  // The first call names an effect that isn't accepted, this one a duration that is far too long.
  // Riku must see neither.
  announce("effect/fortune_star", 4000000);
  EXPECT_FALSE(Effect(riku));
  announce("effect/fortune_star", 4000);
  ASSERT_TRUE(Effect(riku));
  // Announcing shows nothing to the one who announces.
  EXPECT_FALSE(Effect(Me));
  // Two seconds after the announcement the result has to be almost opaque, and six later the whole
  // effect is gone.
  Me.Step(1);
  EXPECT_GT(Effect(riku)
                ->Owner()
                ->FindDescendant("result")
                ->Get<Renderer>()
                ->OwnMaterial()
                ->MainColor()
                .A,
            .9f);
  Me.Step(6);
  EXPECT_FALSE(Effect(riku));
}

}  // namespace

}  // namespace Zorvan
