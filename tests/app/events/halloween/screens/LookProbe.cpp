/*
 * Takes pictures of the event's screens and saves them under /tmp/hs to be looked at; nothing is
 * asserted. One test feeds the stage view, the dialogs and the result with made-up numbers, in
 * both layouts and in two languages, and the other plays a short piece of the real round. The
 * helpers act on whichever stage view is current, so the same steps serve before and after a turn.
 * The waits between the steps choose the moment of an animation that a picture catches.
 */
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectDialog.h"
#include "app/events/halloween/screens/Halloween2023EventMoveItemSelectConfirmDialog.h"
#include "app/events/halloween/screens/Halloween2023EventRankListDialog.h"
#include "app/events/halloween/screens/Halloween2023ResultDetailDialog.h"
#include "app/events/halloween/screens/Halloween2023RewardMaterialDialog.h"
#include "app/events/halloween/screens/Halloween2023StageResultView.h"
#include "app/events/halloween/screens/Halloween2023StageView.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/game/RubbishGame.h"
#include "app/events/halloween/game/ScoreManager.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/UserSettings.h"
#include "engine/assets/AssetLoader.h"
#include "tests/support/PlaceTest.h"
#include "tour/Cast.h"

namespace Zorvan {
namespace {

class HalloweenLook : public PlaceTest {
 protected:
  void Save(Visitor& mio, const std::string& name) { mio.SavePicture("/tmp/hs/" + name + ".png"); }
  // The upright view is asked for first and the landscape one only if that gives null. The latter
  // derives from the former, so callers need not know which they hold.
  static Halloween2023StageView* View() {
    ViewManager& views = *MainSystem::Instance()->ViewManager;
    Halloween2023StageView* view = views.GetMainView<Halloween2023StageView>();
    return view ? view : views.GetMainView<Halloween2023LandscapeStageView>();
  }
  void Hud(Visitor& mio, const std::string& name) {
    mio.In([] {
      View()->UpdateEventPoint(240);
      // 43.5 seconds in ticks. The 80,000,000 further down are 8 seconds, which lies within the
      // orange last ten.
      View()->SetDayText(435'000'000);
      View()->SetGaugeValue(60);
    });
    mio.Step(0.5);
    mio.In([] { View()->SetScoreValue({.BaseScore = 50, .Gained = 60, .Total = 300}); });
    mio.Step(0.4);
    Save(mio, name + "-hud");
    mio.In([] {
      View()->SetDayText(80'000'000);
      View()->SetGaugeValue(100);
      View()->PlayDamageAnimation();
      // Started without waiting for its end, because the steps below have to move the time while
      // it plays. The pictures fall 0.25 and 0.6 seconds after the start.
      View()->GameStartAnimationAsync().Forget();
    });
    mio.Step(0.25);
    Save(mio, name + "-hit");
    mio.Step(0.35);
    Save(mio, name + "-start");
    mio.Step(1);
  }
  void Dialogs(Visitor& mio, const std::string& name) {
    mio.In([] { Halloween2023EventRankListDialog::Open(); });
    mio.Step(2);
    Save(mio, name + "-titles");
    mio.PressBack();
    mio.Step(1);
    mio.In([] {
      Halloween2023EventMoveItemSelectDialog::Cleaners cleaners;
      // The ids are out of order on purpose of the list shown, and each count follows from its id:
      // three of 7213, one of 7211, two of 7212.
      for (int id : {7213, 7211, 7212}) cleaners.emplace_back(ItemDetails{.MasterItemId = id}, id - 7210);
      Halloween2023EventMoveItemSelectDialog::Open({.ItemDic = cleaners});
    });
    mio.Step(1);
    Save(mio, name + "-cleaners");
    mio.Tap("selectButton");
    mio.Step(1);
    Save(mio, name + "-confirm");
    // Two steps back, one for the question and one for the choice beneath it, so that the next
    // dialog opens over the bare stage.
    mio.PressBack();
    mio.Step(1);
    mio.PressBack();
    mio.Step(1);
    mio.In([] { Halloween2023ResultDetailDialog::Open({240, 10, 5, 5}); });
    mio.Step(1);
    Save(mio, name + "-detail");
    mio.PressBack();
    mio.Step(1);
  }
};

TEST_F(HalloweenLook, Pictures) {
  Out.SetHour(19);
  Visitor& mio = Arrive(Mio, 50101);
  mio.Step(4);
  Hud(mio, "1");
  Dialogs(mio, "1");
  Turn(mio);
  mio.Step(1);
  Hud(mio, "2");
  mio.In([] { UserSettings::Current().UserLanguageSetting.Set(SystemLanguage::English); });
  mio.Step(0.5);
  Hud(mio, "3");
  Dialogs(mio, "3");
  // The result is filled in by hand, so no round has to end for it. The same item is added twice,
  // which shows how a repeated reward looks.
  Halloween2023StageResultView::Params params{.EventPoint = 380};
  params.ResultApiResponse.MyEventPoint = 2740;
  params.ResultApiResponse.TotalRewardCount = 30;
  params.ResultApiResponse.Items.Add({.MasterItemId = 7210});
  params.ResultApiResponse.Items.Add({.MasterItemId = 7210});
  // The landscape view is named outright because the screen has been turned once by now; the turn
  // further down brings back the first layout.
  mio.In([&] { MainSystem::Instance()->ViewManager->ChangeViewAsync<Halloween2023LandscapeStageResultView>(params).Forget(); });
  mio.Step(2.2);
  Save(mio, "4-rising");
  mio.Step(3);
  Save(mio, "4-reward");
  mio.PressBack();
  mio.Step(1.5);
  Save(mio, "4-limit");
  mio.PressBack();
  mio.Step(1);
  Save(mio, "4-result");
  Turn(mio);
  mio.Step(1);
  Save(mio, "5-result");
  mio.In([] { UserSettings::Current().UserLanguageSetting.Set(SystemLanguage::Japanese); });
  mio.Step(0.5);
  Save(mio, "6-result");
}

TEST_F(HalloweenLook, Street) {
  Out.SetHour(19);
  Visitor& mio = Arrive(Mio, 50101);
  mio.Step(8);
  const Vector3 place = mio.In([] {
    // front() needs at least one item, so the eight seconds above must be enough for the street to
    // have rubbish.
    return App::Current().Scenes().FindAll<HalloweenItem>().front()->Owner()->Position();
  });
  mio.StandAt({place.X, 0, place.Z});
  mio.Step(1.1);
  Save(mio, "s1");
  mio.Press("cleanerButton/button");
  mio.Step(1);
  Save(mio, "s2");
  mio.In([] { RubbishGame::Instance()->ScoreManager()->AddScore(30, 100); });
  mio.Step(1.3);
  Save(mio, "s3");
  Turn(mio);
  mio.Step(1);
  Save(mio, "s4");
  // Ends the round directly, without the exit button and its question, then leaves six seconds for
  // the result to come up.
  mio.In([] { RubbishGame::Instance()->FinishGame(); });
  mio.Step(6);
  Save(mio, "s5");
}

}  // namespace
}  // namespace Zorvan
