/*
 * Drives the dialog manager through a running app: tests open dialogs, feed in taps, keys and
 * touches, let time pass, and then look at what is open, active or answered. An awaited answer is
 * a task whose result is read once it is no longer pending. Closing takes time, so a check of the
 * screen mostly follows a step or a wait, while the manager's own state may change at once. Some
 * tests also give the manager a count of running requests, which decides whether a dialog takes
 * input or waits.
 */
#include "app/api/client/NetworkShieldController.h"
#include "app/social/profile/UserListDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/dialogs/TextDialog.h"
#include "app/ui/dialogs/VerticalButtonDialog.h"
#include "app/ui/layout/UiLayers.h"
#include "engine/core/Tasks.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/support/BlindTap.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class DialogManagerTest : public ScreenTest {
 protected:
  // Shows its name and closes by the back key.
  OkCancelDialog* Open(const std::string& name, DialogOptions options = {}) {
    // The title is the dialog's mark: AboveShade() and the checks of titleText tell dialogs apart
    // by it.
    auto* dialog = OkCancelDialog::Open({.DialogType = OkCancelDialog::OK_Cancel, .Title = name},
                                        std::move(options));
    // Waiting here means that the caller's next press meets a dialog that has finished moving in.
    AwaitRest(*this);
    return dialog;
  }
  // What lies directly above the shade, by the title that it shows.
  std::string AboveShade() {
    SceneObject* shade = Find("DialogBackground");
    if (!shade) return "no shade";
    // The sibling after the shade counts as the one above it. A shade that comes last gives
    // "nothing", which a failed check can tell from "no shade", where none exists.
    const auto& siblings = shade->Parent()->Children();
    const std::size_t next = static_cast<std::size_t>(shade->SiblingIndex()) + 1;
    return next < siblings.size() ? siblings[next]->GetInChildren<Text>()->GetText() : "nothing";
  }
};

TEST_F(DialogManagerTest, OnlyTheFiveNewestDialogsAreActive) {
  std::vector<OkCancelDialog*> dialogs;
  // With Leave, closing one dialog doesn't close those below, so the test can close number 6
  // alone.
  for (int i = 0; i < 7; ++i)
    dialogs.push_back(Open(std::to_string(i), {.DialogType = EDialogType::Leave}));
  const auto active = [&] {
    std::string names;
    for (int i = 0; i < 7; ++i) names += dialogs[i]->Owner()->IsActive() ? std::to_string(i) : "";
    return names;
  };
  // Seven are open, so 0 and 1 are switched off and 2 to 6 remain. Once 6 is closed, the five
  // newest open ones are 1 to 5, which brings 1 back.
  EXPECT_EQ(active(), "23456");
  Dialogs().CloseDialog();
  EXPECT_EQ(active(), "123456");  // the closed one still fades
}

TEST_F(DialogManagerTest, ClosingADialogTakesThoseBelowWithItThatDoNotStay) {
  Open("stays", {.DialogType = EDialogType::Leave});
  // Opened without Leave, so it can't outlive the dialog above it.
  Open("goes");
  Open("top");
  int closed = 0;
  Dialogs().CloseObservable().Subscribe([&] { ++closed; });
  Press("okButton");
  EXPECT_SOON(*this, TextOf("titleText") == "stays");
  // One press closes "top" and with it "goes", and the observable reports each of them. "stays" is
  // still open, so the player is still held.
  EXPECT_EQ(closed, 2);
  EXPECT_TRUE(PlayerHold::IsAny());
}

TEST_F(DialogManagerTest, TheShadeLiesUnderTheNewestDialogOfTheUpperLayer) {
  const DialogOptions stays{.DialogType = EDialogType::Leave};
  Open("first", stays);
  Open("second", stays);
  EXPECT_EQ(AboveShade(), "second");
  // A priority dialog lies in the upper layer. "third" is newer but opens in the lower one, so the
  // shade has to stay under "urgent" and must not follow the order of opening.
  Open("urgent", {.DialogType = EDialogType::Leave, .IsPriority = true});
  EXPECT_EQ(AboveShade(), "urgent");
  Open("third", stays);
  EXPECT_EQ(AboveShade(), "urgent");
  Dialogs().CloseDialogAll();
  // Shortly after the last dialog was closed the shade is still there. It goes a little later, not
  // in the same moment.
  Step(0.03);
  EXPECT_NE(Find("DialogBackground"), nullptr);
  EXPECT_SOON(*this, AboveShade() == "no shade");
}

TEST_F(DialogManagerTest, TheBackKeyClosesOnlyDialogsThatLetItAndNeverPassesThem) {
  MainSystem& main = *MainSystem::Instance();
  int queued = 0;
  main.AddBackKeyEvent([&] { ++queued; });
  // With no dialog open the manager doesn't claim the key, even though an action is queued.
  EXPECT_FALSE(Dialogs().BackButtonPressHandle());

  // Three dialogs lie on each other. The choice and the upper one are opened with Leave; the one
  // between isn't, so it has to go when the upper one closes.
  const auto choice =
      VerticalButtonDialog::OpenAsync({.Message = "?"}, {.DialogType = EDialogType::Leave});
  const auto answer = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "?"});
  const auto upper =
      OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "!"}, {.DialogType = EDialogType::Leave});
  Tap("cancelButton");
  Step(1);
  // The lower dialog has gone with it: only the choice is left, which the key can't close.
  ASSERT_FALSE(answer.IsPending());
  // A dialog that is taken along answers as if it had been refused, so its caller doesn't wait for
  // ever.
  EXPECT_FALSE(answer.Result().SelectOK);
  EXPECT_TRUE(choice.IsPending());
  PressBack();
  Step(1);
  EXPECT_TRUE(choice.IsPending());
  // The choice ignores the key but still keeps it from the queued action, which would otherwise
  // run behind an open dialog.
  EXPECT_EQ(queued, 0);
  Dialogs().CloseDialogAll();
  // No step lies between closing and pressing: the key is free as soon as the dialogs are closed,
  // not when they have faded.
  PressBack();
  EXPECT_EQ(queued, 1);
}

TEST_F(DialogManagerTest, QueuedBackActionsWaitUntilTheLastMessageHasClosed) {
  const MainSystem& main = *MainSystem::Instance();
  const DialogOptions stays{.DialogType = EDialogType::Leave};
  Open("lower", stays);
  Open("upper", stays);
  PressBack();
  Step(1);
  // The first press closed "upper" only. The flag stays set while "lower" is open and is cleared
  // with the last dialog.
  EXPECT_TRUE(main.IsBackKeyEventTmpAvoidance);
  PressBack();
  Step(1);
  EXPECT_FALSE(main.IsBackKeyEventTmpAvoidance);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
  EXPECT_FALSE(PlayerHold::IsAny());
}

TEST_F(DialogManagerTest, WhatTheUserSeesOnTopHasTheBackKey) {
  struct Cover : Component {
    void OnBackKey() { ++Presses; }
    int Presses = 0;
  };
  struct Case {
    int Layer;
    bool IsPriority;
    bool IsCoverOnTop;
  };
  // An ordinary dialog lies above the global layer but below a cover among the message windows; a
  // priority dialog lies above that cover too.
  for (const Case& each : {Case{UiLayers::GlobalUi, false, false},
                           Case{UiLayers::MessageWindows, false, true},
                           Case{UiLayers::MessageWindows, true, false}}) {
    auto* cover = CreateUi("cover", Canvas::Create("covers", each.Layer)->Owner())->Add<Cover>();
    MainSystem::Instance()->AddBackKeyCover(cover, &Cover::OnBackKey);
    Open("question", {.IsPriority = each.IsPriority});
    PressBack();
    Step(1);
    // The flag is compared as a number: the cover has had one press if it was on top, otherwise
    // none. In the first case the dialog has taken the key and closed.
    EXPECT_EQ(cover->Presses, each.IsCoverOnTop) << each.Layer;
    EXPECT_EQ(Dialogs().IsOpenDialog(), each.IsCoverOnTop) << each.Layer;
    // Where the cover took the key the dialog is still open. Both it and the cover's whole canvas
    // have to go, or they would take the key in the next case.
    Dialogs().CloseDialogAll();
    Destroy(cover->Owner()->Root());
    AwaitRest(*this);
  }
}

TEST_F(DialogManagerTest, OnlyRequestsThatBeganAfterADialogKeepItWaiting) {
  ObservableValue<int> shields;
  Dialogs().FollowShields(shields);
  const DialogOptions stays{.DialogType = EDialogType::Leave};
  const auto takes = [&](const char* title) {
    // Tries both ways to answer, by touch and by key. The title changes only if one of them closed
    // the top dialog. The dialog then uncovered is itself waiting in each case here, so it isn't
    // closed by the same try.
    BlindTap(*this, "okButton");
    PressBack();
    Step(1);
    return TextOf("titleText") != title;
  };
  Open("before", stays);
  // A thumb that rests on the edge changes nothing.
  constexpr int thumb = 5;
  Input::Current().FeedTouch(thumb, TouchPhase::Began, {2, 2});
  shields.Set(1);
  // The count was 0 when "before" opened and is now 1, so a request has begun since and the dialog
  // waits.
  EXPECT_FALSE(takes("before"));
  Open("meanwhile", stays);
  shields.Set(2);
  EXPECT_FALSE(takes("meanwhile"));
  Open("question", {.DialogType = EDialogType::Question});
  shields.Set(3);
  // A question takes its answer although the count rose from 2 to 3 after it opened.
  EXPECT_TRUE(takes("question"));
  shields.Set(1);
  // "meanwhile" opened at a count of 1, so it takes input again once the count is back at 1.
  // "before" opened at 0 and has to wait until the count is 0.
  EXPECT_TRUE(takes("meanwhile"));
  EXPECT_FALSE(takes("before"));
  shields.Set(0);
  Tap("okButton");
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());
}

TEST_F(DialogManagerTest, ADialogThatOpensBetweenTwoRequestsInARowTakesEachPress) {
  auto* shields = SceneObject::Create("requests")->Add<NetworkShieldController>(nullptr, nullptr,
                                                                                nullptr);
  Dialogs().FollowShields(shields->ShieldCount());
  shields->BlockCountUp();
  Open("between");
  AwaitRest(*this);
  // One request ends and the next begins without a step between them. The count is 1 again, as
  // when the dialog opened, so the new request must not make it wait.
  shields->BlockCountDown();
  shields->BlockCountUp();
  BlindTap(*this, "okButton");
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());
  shields->BlockCountDown();
  EXPECT_SOON(*this, shields->ShieldCount().Value() == 0);
}

TEST_F(DialogManagerTest, AFingerThatPressesAlreadyIsNotTooLate) {
  ObservableValue<int> shields;
  Dialogs().FollowShields(shields);
  Open("search");
  // As a field does that is left.
  struct Search : Component, IPointerDownHandler {
    // The request begins inside the very press that is meant to answer. The finger was down before
    // the count rose, so letting go still has to count.
    void OnPointerDown(PointerEvent&) override { Shields->Set(1); }
    ObservableValue<int>* Shields = nullptr;
  };
  Find("okButton")->Add<Search>()->Shields = &shields;
  BlindTap(*this, "okButton");
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());
}

TEST_F(DialogManagerTest, AFingerThatRestsOnAWaitingDialogOpensItToNoOther) {
  ObservableValue<int> shields;
  Dialogs().FollowShields(shields);
  Open("search");
  constexpr int thumb = 5;
  const Vector2 place = RectTransform::Of(Find("cancelButton"))->WorldRect().Center();
  Input::Current().FeedTouch(thumb, TouchPhase::Began, place);
  // The thumb has to land before the count rises; that order is what gives it the right to answer.
  Step();
  shields.Set(1);
  Step();
  // This second finger comes down after the request began. The resting thumb must not lend it its
  // right, so the ok button stays without effect.
  BlindTap(*this, "okButton");
  Step(1);
  EXPECT_TRUE(Dialogs().IsOpenDialog());
  // Lifting the thumb completes its own press on the cancel button, and that closes the dialog.
  Input::Current().FeedTouch(thumb, TouchPhase::Ended, place);
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());
}

TEST_F(DialogManagerTest, ADialogOpenedInAnswerEndsUpOnTop) {
  Open("below");
  // Captures nothing on purpose: a coroutine lambda's captures live in the lambda object, and this
  // temporary one is gone before the task resumes.
  StartTask([]() -> Task<> {
    co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Title = "first"});
    co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Title = "second"});
  }).Forget();
  Tap("okButton");
  EXPECT_SOON(*this, TextOf("titleText") == "second");
  // The second dialog opens while the first is being answered, so the shade has to end up under
  // the new one and not under one that is closing.
  EXPECT_EQ(AboveShade(), "second");
}

TEST_F(DialogManagerTest, OnlyTheUserAnswersAQuestion) {
  const auto question = OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Title = "question"},
      {.DialogType = EDialogType::Question, .IsPriority = true});
  Open("notice");
  // Closes the notice but has to pass over the question, although that lies in the upper layer.
  Dialogs().CloseDialogAll();
  Open("notice");
  Dialogs().CloseDialog();
  // The first call takes the notice. The second finds only the question and must leave it alone.
  Dialogs().CloseDialog();
  // This one lies above the question in the same layer. Its closing would take an ordinary dialog
  // below along, but not a question.
  Open("above", {.IsPriority = true})->Close();
  Step(1);
  ASSERT_TRUE(question.IsPending());
  EXPECT_EQ(AboveShade(), "question");
  Press("okButton");
  EXPECT_SOON(*this, question.Result().SelectOK);

  const auto late = OkCancelDialog::OpenAsync({}, {.DialogType = EDialogType::Question});
  // The one way here to end a question without the user: its task is finished by the time the call
  // returns.
  Dialogs().DropQuestions();
  EXPECT_FALSE(late.IsPending());
}

class BrokenDialog : public BaseDialog<BrokenDialog> {
 protected:
  // Fails in the middle of opening, when the dialog already exists but isn't ready.
  void Initialize() { throw std::runtime_error("no such shop"); }
};

TEST_F(DialogManagerTest, ADialogThatCantSetItselfUpLeavesNothingBehind) {
  EXPECT_THROW(BrokenDialog::Open(), std::runtime_error);
  // Gives a half-made dialog time to be removed before the tree is searched for it.
  Step(1);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
  EXPECT_TRUE(Dialogs().DialogRoot()->AllInChildren<BrokenDialog>(true).empty());
}

TEST_F(DialogManagerTest, ACancelledWaitClosesTheDialogAndAnswersNothing) {
  CancelSource source;
  const auto answer = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "?"}, source.Token());
  AwaitRest(*this);
  source.Cancel();
  // Cancelling finishes the task at once with a refusal; no exception reaches the caller. The
  // dialog itself needs the step below to close.
  ASSERT_FALSE(answer.IsPending());
  EXPECT_FALSE(answer.Result().SelectOK);
  Step(1);
  EXPECT_FALSE(Dialogs().IsOpenDialog());

  // A token that is already cancelled opens no dialog at all, and its task comes back finished.
  const auto late = OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel, .Message = "?"}, source.Token());
  EXPECT_FALSE(late.IsPending());
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

TEST_F(DialogManagerTest, AWithdrawnNoticeAnswersNoQuestionThatLiesAboveIt) {
  CancelSource source;
  const auto notice = OkCancelDialog::OpenAsync({.Title = "notice"}, source.Token());
  const auto question = OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Title = "question"});
  AwaitRest(*this);
  // The notice lies below the question. Withdrawing it closes it in place, where closing from the
  // top down would have answered the question first.
  source.Cancel();
  Step(1);
  EXPECT_FALSE(notice.IsPending());
  EXPECT_EQ(AboveShade(), "question");
  Press("okButton");
  EXPECT_SOON(*this, question.Result().SelectOK);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

TEST_F(DialogManagerTest, AnOpenDialogTakesTheFormForTheTurnedScreen) {
  UserListDialog::Open();
  AwaitRest(*this);
  // Turns the screen and gives the height of the list once the layout has settled.
  const auto turn = [&](int width, int height) {
    Screen::Current().Resize(width, height);
    AwaitRest(*this);
    return Find<RectTransform>("scroll")->Height();
  };
  const float lying = turn(1920, 1080);
  EXPECT_GT(turn(1080, 1920), lying);
  // Turning back has to give exactly the first height, so sizes can't add up from turn to turn.
  EXPECT_EQ(turn(1920, 1080), lying);
}

}  // namespace
}  // namespace Zorvan
