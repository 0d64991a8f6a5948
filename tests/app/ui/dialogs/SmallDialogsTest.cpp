/*
 * Tries out smaller dialogs and the parts that stand in them: volume, cache, tips, legal links,
 * notices and a guard against pressing twice. Some parts are placed on a canvas by the test
 * itself, without the dialog manager, and others are opened as the app does it. Several tests
 * change something that outlasts the dialog, such as the microphone, stored settings or the hold
 * on the player, and check what is left of it after closing.
 */
#include "app/audio/settings/SoundPrefs.h"
#include "app/audio/settings/VolumeAdjustmentDialog.h"
#include "app/audio/settings/VolumeAdjustmentSetting.h"
#include "app/core/Constants.h"
#include "app/core/device/InAppBrowser.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/CheckAlreadyDecide.h"
#include "app/ui/dialogs/ClearCacheDialog.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/LandingEventDialogItem.h"
#include "app/ui/dialogs/RangeTipsItem.h"
#include "app/ui/unused/DialogLinkController.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/ui/Canvas.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class SmallDialogsTest : public ScreenTest {};

TEST_F(SmallDialogsTest, TheVolumeTestsLeaveTheMicrophoneAsItWas) {
  const VolumeAdjustmentSetting& setting = VolumeAdjustmentSetting::Current();
  // The dialog is told that the microphone is muted. The test button opens it for the time of the
  // test, and closing has to mute it again.
  VolumeAdjustmentDialog::OpenAsync({.IsMicMute = true}).Forget();
  Tap("testButtonMicOn");
  EXPECT_SOON(*this, !setting.IsMicMute.Value());
  Find<Slider>("sliderMicOn")->SetValue(0.8f);
  EXPECT_FLOAT_EQ(setting.GetVolumeAdjustmentRate(), 0.8f);
  Press("okButton");
  EXPECT_SOON(*this, setting.IsMicMute.Value());
  // The rate that was tried is stored too, so it outlasts the dialog.
  EXPECT_FLOAT_EQ(Prefs::MicOnVolumeRate.Get(), 0.8f);
  EXPECT_FALSE(Dialogs().IsOpenDialog());

  // A moderator closes the microphone meanwhile.
  VolumeAdjustmentDialog::Open({.IsMicMute = false});
  Tap("testButtonMicOff");
  // The dialog began with an open microphone, but the mute that comes from outside is newer.
  // Closing has to keep that one and not go back to the state at opening, even after another
  // volume test.
  VolumeAdjustmentSetting::Current().FollowMicrophone(true);
  Press("testButtonMicOn");
  PressBack();
  Step(1);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
  EXPECT_TRUE(setting.IsMicMute.Value());
}

TEST_F(SmallDialogsTest, OneThatCantBeReadIsRefusedWithAWord) {
  Template::AddSource([](std::string_view key) -> std::optional<std::string> {
    // Answers for one key only. An empty result for the others leaves them to the remaining
    // sources, so the error message can still be built.
    if (key != "Dialog/ClearCacheDialog") return std::nullopt;
    return "text titleText";
  });
  // The caller gets the exception, and the user gets a message of their own that can be closed.
  EXPECT_THROW(ClearCacheDialog::Open(), TemplateError);
  WaitForText(Texts::AnUnexpectedErrorHasOccurredText());
  Press("okButton");
  EXPECT_SOON(*this, !Dialogs().IsOpenDialog());
}

TEST_F(SmallDialogsTest, TheBackKeyKeepsTheCache) {
  const auto answer = ClearCacheDialog::OpenAsync();
  AwaitRest(*this);
  PressBack();
  Step(1);
  ASSERT_FALSE(answer.IsPending());
  // Leaving by the back key counts as a refusal, so nothing is deleted by accident.
  EXPECT_FALSE(answer.Result().SelectOK);
}

TEST_F(SmallDialogsTest, ATipsPageMayEndWithALink) {
  // The blank before the link stays in the description. The word after the link appears in none of
  // the three parts.
  const auto linked =
      RangeTipsItem::ParseText("Come in! <link=\"https://a.example\">See</link> more");
  ASSERT_TRUE(linked);
  EXPECT_EQ(linked->Description, "Come in! ");
  EXPECT_EQ(linked->Url, "https://a.example");
  EXPECT_EQ(linked->Label, "See");
  // Each of these breaks the form in one way, such as a missing end tag, missing quotes or tags in
  // the wrong order. The result is then empty and never a half-filled link.
  for (const char* text :
       {"no address", "a link to nowhere", "<link=\"https://a.example\">See", "<link=\">See</link>",
        "<link=a>See</link>", "See</link> <link=\"a\">", "<link=", ""}) {
    EXPECT_FALSE(RangeTipsItem::ParseText(text)) << text;
  }
}

TEST_F(SmallDialogsTest, ButtonsNamedForALegalPageOpenIt) {
  InAppBrowser::Init();
  SceneObject* dialog = CreateUi("dialog", Canvas::Create("Screen", 100)->Owner());
  CreateWidget<Button>("privacyPolicyButton", dialog);
  // The controller finds the button by its name, so the button is made first. The step lets the
  // controller set itself up before the press.
  dialog->Add<DialogLinkController>();
  Step();
  Press("privacyPolicyButton");
  EXPECT_EQ(Platform::Current().Device().Browser->Shown, std::vector{Texts::UrlPrivacyPolicy()});
}

TEST_F(SmallDialogsTest, ASecondDecisionCountsOnlyAfterHalfASecond) {
  auto* guard = SceneObject::Create("form")->Add<CheckAlreadyDecide>();
  int decided = 0;
  const auto press = [&] { guard->AlreadyDecideCheck([&] { ++decided; }); };
  press();
  // At 0.2 seconds the second press is dropped. The third comes 0.6 seconds after the first but
  // only 0.4 after the dropped one and still counts, so a dropped press doesn't start the wait
  // anew.
  Step(0.2);
  press();
  EXPECT_EQ(decided, 1);
  Step(0.4);
  press();
  EXPECT_EQ(decided, 2);
  // Switching the guard off and on ends the wait, so a form that is shown again takes its first
  // press at once.
  guard->SetActive(false);
  guard->SetActive(true);
  press();
  EXPECT_EQ(decided, 3);
}

// A notice's page in a dialog that stands still.
class NoticeDialog : public Component, public ILandingEventDialog {
 public:
  bool Moving() const override { return IsMoving; }
  double LastMovedTime() const override { return MovedAt; }
  void OpenDetail(const SystemInformationDetail& detail) override {}

  // Set by the test, so it can let the dialog move and stand still without a real scroll.
  bool IsMoving = false;
  double MovedAt = 0;
};

TEST_F(SmallDialogsTest, ShowingANoticeMarksItAsRead) {
  SceneObject* object = CreateUi("dialog", Canvas::Create("Screen", 100)->Owner());
  auto* dialog = object->Add<NoticeDialog>();
  auto* page = Template::Instantiate<LandingEventDialogItem>(object);
  RectTransform::Of(page->Owner())->SetSize({920, 1200});
  int back = 0;
  page->OnClickBack.AddListener([&] { ++back; });
  page->SetData({.Id = 1234, .Title = "Fireworks"}, true);
  Step();
  // The notice's id is part of the key, so each notice is remembered by itself.
  EXPECT_TRUE(PrefsX::GetBool("LandingEventReadFlagKey1234"));
  EXPECT_EQ(TextOf("textDescription"), "Fireworks");
  dialog->IsMoving = true;
  Press("backButton");
  // The wait outlasts the button's bounce. The count stays 0 because the dialog was moving, not
  // because the click is still on its way.
  Step(0.3);
  EXPECT_EQ(back, 0);
  dialog->IsMoving = false;
  Press("backButton");
  Step(0.3);
  EXPECT_EQ(back, 1);
  page->SetNoData();
  EXPECT_EQ(Find("textDescription"), nullptr);
  // The page goes while its button still bounces.
  Press("backButton2");
  // The click is still waiting for the bounce to end. With the page gone it must be dropped and
  // not call into a destroyed object.
  Destroy(page->Owner());
  Step(0.3);
  EXPECT_EQ(back, 1);
}

TEST_F(SmallDialogsTest, TipsOfAnAreaShowOnceAndLetThePlayerGoWhenTheyAreRemoved) {
  Dialoger& dialoger = *MainSystem::Instance()->UIManager->Dialoger;
  constexpr auto type = static_cast<int>(Constants::TutorialType::City);
  const auto first = dialoger.TryCreateTutorialTipsAsync(type, nullptr, true);
  Step(0.5);
  EXPECT_TRUE(first.Result());
  EXPECT_TRUE(PlayerHold::IsAny());
  // A second call for the same type is refused while the first tips are still open.
  EXPECT_FALSE(dialoger.TryCreateTutorialTipsAsync(type, nullptr, true).Result());
  dialoger.DeleteNowOpenTips();
  Step();
  // Removing the tips from outside has to release the player just as closing them would, or the
  // player would stay held.
  EXPECT_FALSE(PlayerHold::IsAny());
  EXPECT_FALSE(dialoger.CheckNowOpenTips());

  int closed = 0;
  MainSystem::Instance()->TutorialTipsManager->AddLocalTipsData(3, 5);
  // No tips open for this pair, but the callback runs before the call returns. Whoever waits for
  // the close can therefore go on.
  dialoger.CreateTipsAsync(3, 5, [&] { ++closed; }).Forget();
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(dialoger.CheckNowOpenTips());
}

}  // namespace
}  // namespace Zorvan
