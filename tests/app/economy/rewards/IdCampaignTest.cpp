/*
 * Plays the campaign that invites people to link an identity and rewards those who have linked it.
 * LinkAccount writes the link straight into the city's database, and ComeHome starts the
 * announcement that shows the invitation or the reward. Two notes kept in the user data, one for
 * the invitation and one for the reward dialog, decide what is shown again, so the tests clear
 * them to stand for a new start or another phone.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/idcampaign/IdCampaignApi.h"
#include "app/economy/rewards/IdCampaignUtility.h"
#include "app/user/SignedIn.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class IdCampaignTest : public RewardsTest {
 protected:
  IdCampaignTest() {
    User().SetLogInState(Me.UserId, true);
    User().SetPromotionDialogShown(false);
  }
  UserData& User() { return SignedIn::User(); }
  // The row 77 is inserted before the account points to it. The app isn't told: it learns of the
  // link when it next asks.
  void LinkAccount() {
    Town().Edit([&](Database& db) {
      db.Run(
          "INSERT INTO id_users (id, name, password_hash, social_links) VALUES (77, 'mio', '', "
          "'1')");
      db.Run("UPDATE accounts SET id_user = 77 WHERE user_id = ?", Me.UserId);
    });
  }
  // Waits for the screen to rest and not for the task to end, so a test can press the dialog's
  // buttons afterwards.
  Task<> ComeHome() {
    const Task<> announcement = Me.In([] { return IdCampaignUtility::AnnounceAsync({}); });
    AwaitRest(Me);
    return announcement;
  }
};

TEST_F(IdCampaignTest, WhoHasNotLinkedIsInvitedOnceARun) {
  ComeHome().Forget();
  Use("cancelButton");
  EXPECT_EQ(Asked("/user/idaasSocialEdit"), 0u);
  // The note isn't cleared in between, so this still counts as the same run.
  ComeHome().Forget();
  EXPECT_FALSE(Me.Find("CampaignPromotionDialog(Clone)"));
}

TEST_F(IdCampaignTest, WhoDeclinesIsInvitedAgainInAWeekAndNotEachDay) {
  int invitations = 0;
  // The days run from 0 to 8: a weekly invitation falls on days 0 and 7 and gives 2, a daily one
  // would give 9.
  for (int day = 0; day < 9; ++day) {
    // The app has been started anew.
    User().SetPromotionDialogShown(false);
    const Task<> announcement = ComeHome();
    if (Me.Find("CampaignPromotionDialog(Clone)")) {
      ++invitations;
      Use("cancelButton");
    }
    Out.SetTime(Out.Now().AddDays(1));
  }
  EXPECT_EQ(invitations, 2);
}

TEST_F(IdCampaignTest, WhoLinksOnAnotherDayGetsTheRewardOnTheNextOne) {
  const auto check = [] {
    return NetworkClientAccount::Current().CheckAndLinkQvIdThenRequestReward();
  };
  LinkAccount();
  Out.SetTime(Out.Now().AddDays(3));
  EXPECT_FALSE(Me.Await([] { return IdCampaignUtility::VerifyIdentityLinkAsync(); }));
  // Now() already holds the three days from above, so this is the eighth day after the linking.
  Out.SetTime(Out.Now().AddDays(5));
  // As each login does.
  EXPECT_TRUE(Me.Await(check).IsReceived);
  ComeHome().Forget();
  Use("CampaignItemRewardDialog(Clone)/okButton");
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM id_campaigns"), 1);
}

TEST_F(IdCampaignTest, TheRewardComesOnceAndIsToldOnce) {
  LinkAccount();
  EXPECT_TRUE(Me.Await([] { return IdCampaignUtility::VerifyIdentityLinkAsync(); }));
  Use("CampaignItemRewardDialog(Clone)/okButton");
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM id_campaigns"), 1);

  EXPECT_FALSE(Me.Await([] { return IdCampaignUtility::VerifyIdentityLinkAsync(); }));
  // On another phone the server remembers.
  User().SetQvIdRewardDialogShown(false);
  EXPECT_FALSE(Me.Await([] { return IdCampaignUtility::VerifyIdentityLinkAsync(); }));
  EXPECT_FALSE(Me.Find("CampaignItemRewardDialog(Clone)"));
}

}  // namespace

}  // namespace Zorvan
