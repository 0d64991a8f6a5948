/*
 * Plays failing requests through the whole app, by tapping buttons and waiting for texts as a user
 * would. Failures are queued in the town's script or made by changing the town itself, and a
 * request is then provoked by a button or by leaving and returning to the app. The tests then
 * follow the way back, mostly through the title and a new guest login to the home screen.
 */
#include "app/api/facade/ZorvanServiceSettings.h"
#include "engine/device/Device.h"
#include "engine/http/Url.h"
#include "tests/support/CityAppTest.h"

namespace Zorvan {
namespace {

// What the user sees of requests that fail.
class RequestTroubleTest : public CityAppTest {
 protected:
  // The app tells the server of every return, so this makes it send something.
  void LeaveAndReturn() {
    // A frame runs between the two, so the app is stepped once while it is left.
    Platform::Current().Device().Life.Leave();
    App().Step(1);
    Platform::Current().Device().Life.Return();
  }
};

TEST_F(RequestTroubleTest, TheUserTriesAgainWhileTheScreenIsCovered) {
  for (int i = 0; i < 3; ++i) Town.Script().Once("/user/register", CityScript::NoConnection());
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitForText("通信エラーが発生しました");
  // Of the city, which may be mistyped.
  App().WaitForText(Url::Parse(ZorvanServiceSettings::Current().APIUrl).Authority);
  EXPECT_TRUE(App().Find("shieldObject"));
  EXPECT_FALSE(App().CanPress("guestLoginButton"));
  App().Tap("okButton");
  App().WaitFor("userName");
  // Three failed attempts and the one that follows the tap on the button.
  EXPECT_EQ(Town.Script().Requests("/user/register").size(), 4u);
}

TEST_F(RequestTroubleTest, TheAppTriesAgainByItselfButNotAtOnceASecondTime) {
  // Six failures fill two rounds of three. Nobody taps a button, so the second round is the app's
  // own doing, and the seventh request, the first to be answered, comes only after more time has
  // passed.
  for (int i = 0; i < 6; ++i) Town.Script().Once("/user/register", CityScript::NoConnection());
  const auto tries = [&] { return Town.Script().Requests("/user/register").size(); };
  App().Tap("guestLoginButton");
  App().Agree();
  App().Until([&] { return tries() == 6; }, "the second round");
  App().WaitForText("通信エラーが発生しました");
  EXPECT_EQ(tries(), 6u);
  App().Step(60);
  App().WaitFor("userName");
  EXPECT_EQ(tries(), 7u);
}

TEST_F(RequestTroubleTest, MaintenanceAndNewDataLeadToTheTitle) {
  App().ArriveAsGuest("ハナ");
  Town.PublishMasterdataVersion(Town.MasterdataVersion() + 1);
  LeaveAndReturn();
  App().WaitForText("ゲーム内データが更新されました。");
  // Going back instead of confirming also ends at the title, where the guest can log in again.
  App().PressBack();
  App().Tap("guestLoginButton");
  App().WaitForHome();

  Town.BeginMaintenance("お休み中", "Closed");
  LeaveAndReturn();
  App().WaitForText("メンテナンス中です。");
  App().Tap("okButton");
  App().WaitForText("お休み中");
  // Ended before the notice is closed, so that the login that follows finds the town open.
  Town.EndMaintenance();
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitForHome();
}

// As when they have deleted their account on another device.
TEST_F(RequestTroubleTest, WhoseSessionHasEndedReadsSoAndNothingOfTheNetwork) {
  App().ArriveAsGuest("ハナ");
  // The app still holds its token, but the server no longer knows it, so the next request is
  // refused.
  Town.Edit([](Database& db) { db.Run("DELETE FROM sessions"); });
  LeaveAndReturn();
  App().WaitForText("有効期限が切れました");
  EXPECT_FALSE(App().IsTextShown("ネットワーク"));
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitForHome();
}

TEST_F(RequestTroubleTest, TroublesThatMeetLeadToOneTitle) {
  App().ArriveAsGuest("ハナ");
  for (int i = 0; i < 3; ++i) Town.Script().Once("/user/heartbeat", CityScript::NoConnection());
  LeaveAndReturn();
  App().WaitForText("通信エラーが発生しました");
  // Meant for the request of the second return, while the question about the first one is still
  // open.
  Town.Script().Once("/user/heartbeat", CityScript::Status(500));
  LeaveAndReturn();
  App().WaitForText("ErrorCode: 500");
  App().Tap("okButton");
  App().WaitFor("guestLoginButton");
  // Gives whatever is left of the first trouble time to act; the scene must still be the title and
  // the login must work.
  App().Step(5);
  EXPECT_EQ(App().SceneName(), "Title");
  App().Tap("guestLoginButton");
  App().WaitForHome();
}

}  // namespace
}  // namespace Zorvan
