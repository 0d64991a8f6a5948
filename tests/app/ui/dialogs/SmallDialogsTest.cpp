#include "app/ui/dialogs/CheckAlreadyDecide.h"
#include "app/ui/dialogs/ClearCacheDialog.h"
#include "app/ui/dialogs/RangeTipsItem.h"
#include "app/ui/dialogs/VolumeAdjustmentDialog.h"
#include "app/ui/sound/VolumeAdjustmentSetting.h"
#include "app/core/Prefs.h"
#include "tests/app/ui/ScreenTest.h"

namespace Zorvan {
namespace {

class SmallDialogsTest : public ScreenTest {};

TEST_F(SmallDialogsTest, TheVolumeTestsLeaveTheMicrophoneAsItWas) {
  const VolumeAdjustmentSetting& setting = VolumeAdjustmentSetting::Current();
  VolumeAdjustmentDialog::OpenAsync({.IsMicMute = true}).Forget();
  Step(1);
  Press("testButtonMicOn");
  Step(0.3);
  EXPECT_FALSE(setting.IsMicMute.Value());
  Find<Slider>("sliderMicOn")->SetValue(0.8f);
  EXPECT_FLOAT_EQ(setting.Rate(), 0.8f);
  Press("okButton");
  Step(1);
  EXPECT_TRUE(setting.IsMicMute.Value());
  EXPECT_FLOAT_EQ(Prefs::MicOnVolumeRate.Get(), 0.8f);
  EXPECT_FALSE(Dialogs().IsOpenDialog());
}

TEST_F(SmallDialogsTest, TheBackKeyKeepsTheCache) {
  const auto answer = ClearCacheDialog::OpenAsync();
  Step(1);
  PressBack();
  Step(1);
  ASSERT_FALSE(answer.IsPending());
  EXPECT_FALSE(answer.Result().SelectOK);
}

TEST_F(SmallDialogsTest, ATipsPageMayEndWithALink) {
  const auto linked = RangeTipsItem::ParseText("Come in! <link=\"https://a.example\">See</link> more");
  ASSERT_TRUE(linked);
  EXPECT_EQ(linked->Description, "Come in! ");
  EXPECT_EQ(linked->Url, "https://a.example");
  EXPECT_EQ(linked->Label, "See");
  for (const char* text : {"no address", "a link to nowhere", "<link=\"https://a.example\">See", ""}) {
    EXPECT_FALSE(RangeTipsItem::ParseText(text)) << text;
  }
}

TEST_F(SmallDialogsTest, ASecondDecisionCountsOnlyAfterHalfASecond) {
  auto* guard = SceneObject::Create("form")->Add<CheckAlreadyDecide>();
  int decided = 0;
  const auto press = [&] { guard->AlreadyDecideCheck([&] { ++decided; }); };
  press();
  Step(0.2);
  press();
  EXPECT_EQ(decided, 1);
  Step(0.4);
  press();
  EXPECT_EQ(decided, 2);
  guard->Owner()->SetActive(false);
  guard->Owner()->SetActive(true);
  press();
  EXPECT_EQ(decided, 3);
}

}  // namespace
}  // namespace Zorvan
