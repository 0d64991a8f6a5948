/*
 * Exercises the client's common behaviour through real calls: what each error policy does with a
 * code, when overlays cover the screen, and how login, logout, flags, links and the campaign
 * change the app's state. Answers come from one canned body or from a map by path, and the
 * requests are recorded for comparison. Tasks are run to their end with Finish or ResultOf, while
 * overlays and dialog answers also need frames to pass. State, Dialogs and the access token belong
 * to the fixture, so tests set them before the calls that read them.
 */
#include "app/api/ops/idcampaign/IdCampaignApi.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/api/ops/realtimesession/RealtimeSessionRecords.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/api/ops/user/UserRecords.h"
#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

class NetworkClientTest : public ClientFixture {
 protected:
  // Answers by the request's path, without the host.
  void ServePaths(std::map<std::string, HttpResponse> answers) {
    // The map is copied into the handler, since requests arrive after this method has returned. A
    // path that isn't listed gets a 404, so an unplanned request fails instead of passing for a
    // success.
    Server = [answers](const HttpRequest& request) {
      const auto found = answers.find(PathOf(request));
      return found == answers.end() ? HttpResponse::Answer(404) : found->second;
    };
  }
  static HttpResponse Json(std::string json) { return HttpResponse::Answer(200, json); }
  std::vector<std::string> Paths() const {
    std::vector<std::string> paths;
    for (const HttpRequest& request : Requests) paths.push_back(PathOf(request));
    return paths;
  }
};

// What becomes of a code other than 0, for one call of every policy.
TEST_F(NetworkClientTest, EveryPolicyTreatsCodesItsWay) {
  struct Case {
    const char* Name;
    const char* Answer;
    std::function<TaskStatus()> Call;
    TaskStatus Status;
    std::string Dialog;
  };
  // Only code 1 has a text, so 11601 has to fall back to the general connection message.
  State.ErrorTexts = {{1, "失敗"}};
  const std::string failed = "ネットワーク接続に失敗しました。\n";
  const std::string toTitle = "タイトル画面に戻ります。\n";
  // In the message the code is padded to four digits: 1 becomes 0001, while 11601 stays as it is.
  // An answer without a code counts as -1, shown as -0001, and its text also announces the return
  // to the title.
  const Case cases[] = {
      {"shown", R"({"responseCode":"1"})",
       [&] { return Finish(Client->RequestSystemFlagGet({"a"})); }, TaskStatus::Canceled,
       "失敗\nErrorCode: A7BE800F:0001"},
      {"shown, text missing", R"({"responseCode":"11601","shortCode":""})",
       [&] { return Finish(Client->GetSystemLinkShort("u")); }, TaskStatus::Canceled,
       failed + "ErrorCode: 8711D55E:11601"},
      {"silenced by the caller", R"({"responseCode":"1"})",
       [&] { return Finish(Client->RequestInformationList(0, 100, true)); }, TaskStatus::Canceled,
       ""},
      {"cancelled silently", R"({"responseCode":"1"})",
       [&] { return Finish(Client->ReportRealtimeSessionIdAsync("s")); }, TaskStatus::Canceled, ""},
      {"returned", R"({"responseCode":"410104"})",
       [&] { return Finish(Client->RequestIdCampaignReceive(1)); }, TaskStatus::Succeeded, ""},
      {"absent", R"({"pattern":"p"})",
       [&] { return Finish(Client->GetRealtimeSessionIdPatternAsync("s")); }, TaskStatus::Canceled,
       failed + toTitle + "ErrorCode: 974C0206:-0001"},
      {"success", R"({"responseCode":"0","pattern":"p"})",
       [&] { return Finish(Client->GetRealtimeSessionIdPatternAsync("s")); }, TaskStatus::Succeeded,
       ""},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.Name);
    // The way to the title forgets it.
    ApiManager::SetAccessToken("token");
    Dialogs.Questions.clear();
    Serve(test.Answer);
    EXPECT_EQ(test.Call(), test.Status);
    // A fatal check, because the message is read from the first entry just below.
    ASSERT_EQ(Dialogs.Questions.size(), test.Dialog.empty() ? 0u : 1u);
    if (test.Dialog.empty()) continue;
    EXPECT_EQ(Dialogs.Questions[0].Message, test.Dialog);
    Answer(false);
  }
  // The refused flag request at the top of the table must not have stored anything.
  EXPECT_TRUE(State.Flags.empty());
}

TEST_F(NetworkClientTest, OverlaysStayForFiveFramesAfterTheLastRequest) {
  // Both tasks wait on this one source, so a single failure ends them together.
  CompletionSource<> work;
  const Task<> covered = Client->ExecuteAsync([&] { return work.GetTask(); });
  // ExecuteAsync raises the dark shield and the loading sign; ExecuteClearAsync raises only the
  // transparent shield.
  EXPECT_TRUE(Shield->IsActive() && Loading->IsActive() && !TransparentShield->IsActive());
  const Task<> clear = Client->ExecuteClearAsync([&] { return work.GetTask(); });
  EXPECT_TRUE(TransparentShield->IsActive());

  work.TrySetFailure(std::make_exception_ptr(std::runtime_error("broken")));
  EXPECT_EQ(Finish(covered), TaskStatus::Failed);
  EXPECT_EQ(Finish(clear), TaskStatus::Failed);
  // Four frames after the failure the overlays are still up, and the fifth takes them down. A
  // failed task must release its overlay just like a successful one.
  Frames(4);
  EXPECT_TRUE(Shield->IsActive() && Loading->IsActive() && TransparentShield->IsActive());
  Step();
  EXPECT_FALSE(Shield->IsActive() || Loading->IsActive() || TransparentShield->IsActive());

  // Switching off without having switched on must leave the count at 0. If it fell to -1, the next
  // switch on would only bring it back to 0 and the shield would stay hidden.
  Client->SetConnectingCanvas(false);
  Frames(6);
  Client->SetConnectingCanvas(true);
  EXPECT_TRUE(Shield->IsActive()) << "counts never go below zero";
}

TEST_F(NetworkClientTest, RequestsCoverTheScreenByTheirLevel) {
  // The answers fail on purpose: the overlay must go up when the request starts and come down
  // again even after an error.
  ServeStatus(500);
  Task<> silent = Client->RequestHeartBeat();
  EXPECT_FALSE(Shield->IsActive() || Loading->IsActive());
  const auto blocking = Client->RequestIsLiver();
  EXPECT_TRUE(Shield->IsActive() && Loading->IsActive());
  EXPECT_EQ(Finish(blocking), TaskStatus::Canceled);
  Frames(5);
  EXPECT_FALSE(Shield->IsActive() || Loading->IsActive());
  // Block covers the screen and Notice does not. The five frames at the end of each round let the
  // shield go, so the Notice round starts uncovered.
  for (const auto& [level, isBlocking] :
       {std::pair(RequestLevel::Block, true), {RequestLevel::Notice, false}}) {
    const auto history = Client->RequestLiverStreamHisotiesAsync({2026, 4}, {}, level);
    EXPECT_EQ(Shield->IsActive(), isBlocking);
    Finish(history);
    Frames(5);
  }
}

TEST_F(NetworkClientTest, LoginFallsBackToTheMaintenanceLogin) {
  const HttpResponse session = Json(R"({"responseCode":"0","session":"s1","userId":"u1"})");
  // The 503 sends the login on to the maintenance address, which gets the same body again.
  ServePaths({{"/user/login", HttpResponse::Answer(503)},
              {"/user/maintenanceLogin", session},
              {"/user/heartbeat",
               Json(R"({"responseCode":"0","dateTime":"2030-01-02T03:04:05.0000000"})")}});
  ApiManager::SetAccessToken("");
  State.Japanese = false;
  const Task<String> login =
      Client->RequestLogin(false, EnumAccountType::LINE, "code", "state", nullptr);
  EXPECT_EQ(ResultOf(login), "u1");
  EXPECT_EQ(Paths(), (std::vector<std::string>{"/user/login", "/user/maintenanceLogin",
                                               "/user/heartbeat"}));
  EXPECT_EQ(*Requests[0].Body,
            R"({"accountType":"LINE","language":"en","applicationVersion":"1.0.0","os":"Android",)"
            R"("authenticactionKey":"code","password":"state","endpointArn":null})");
  EXPECT_EQ(Requests[0].Body, Requests[1].Body);
  // The heartbeat already carries the new session, so the token has to be set before it is sent.
  // Its answer then sets the app's clock.
  EXPECT_EQ(Requests[2].Headers.Get("Authorization"), "Bearer s1");
  EXPECT_EQ(State.LoginToken, "s1");
  EXPECT_EQ(State.Time, DateTime(2030, 1, 2, 3, 4, 5));
  EXPECT_EQ(Phone.CrashReports->UserId, "u1");

  ServePaths({{"/user/login", Json(R"({"responseCode":"0","session":"g","userId":"u2"})")},
              {"/user/heartbeat", Json(R"({"responseCode":"0"})")}});
  // The first argument marks a guest. The session g works for this login, but the stored token
  // stays s1 from the login before.
  EXPECT_EQ(ResultOf(Client->RequestLogin(true, EnumAccountType::DEFAULT, "g", "p", "a")), "u2");
  EXPECT_EQ(State.LoginToken, "s1") << "a guest's token is not kept";
}

TEST_F(NetworkClientTest, TheStoredTokenLoginNeverShowsAnything) {
  // With no stored token the answer is false and no request goes out.
  EXPECT_FALSE(ResultOf(Client->RequestEasyLogin(nullptr)));
  EXPECT_TRUE(Requests.empty());
  State.LoginToken = "kept";
  ServePaths({{"/user/easyLogin", Json(R"({"responseCode":"1002"})")}});
  EXPECT_FALSE(ResultOf(Client->RequestEasyLogin(nullptr)));
  // A failed connection gives false just like the refusal above; both clear the access token but
  // keep the stored one for a later try.
  ServeStatus(0);
  EXPECT_FALSE(ResultOf(Client->RequestEasyLogin(nullptr)));
  EXPECT_EQ(ApiManager::Settings().AccessToken, "") << "what is sent next would show an error";
  EXPECT_EQ(State.LoginToken, "kept");
  // The heartbeat after the login is refused here, and the login still counts as done.
  ServePaths({{"/user/easyLogin", Json(R"({"responseCode":"0"})")},
              {"/user/heartbeat", Json(R"({"responseCode":"1"})")}});
  EXPECT_TRUE(ResultOf(Client->RequestEasyLogin(nullptr)));
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(NetworkClientTest, LogoutForgetsTheTokensOnceTheServerAgrees) {
  State.LoginToken = "kept";
  // A refused deletion leaves both tokens alone; the logout below clears both once it is accepted.
  Serve(R"({"responseCode":"1201"})");
  EXPECT_EQ(Finish(Client->RequestDelete()), TaskStatus::Canceled);
  EXPECT_EQ(ApiManager::Settings().AccessToken, "token");
  EXPECT_EQ(State.LoginToken, "kept");
  Serve(R"({"responseCode":"0","isIdaasUser":true,"redirectUrl":"https://out"})");
  EXPECT_EQ(ResultOf(Client->RequestLogout()).RedirectUrl, "https://out");
  EXPECT_EQ(ApiManager::Settings().AccessToken, "");
  EXPECT_EQ(State.LoginToken, "");
  const std::size_t sent = Requests.size();
  // Without an access token the call is cancelled before anything is sent.
  EXPECT_EQ(Finish(Client->RequestHeartBeat()), TaskStatus::Canceled);
  EXPECT_EQ(Requests.size(), sent) << "nobody is signed in";
}

TEST_F(NetworkClientTest, BirthDates) {
  // This refusal comes back as false instead of cancelling the task. The date travels as a number,
  // so text with dashes fails before a request is made, which is why the count stays at 1.
  Serve(R"({"responseCode":"1501"})");
  EXPECT_FALSE(ResultOf(Client->RequestSetBirthDate("20000131")));
  EXPECT_EQ(Requests.back().Body, R"({"birthDate":20000131})");
  EXPECT_EQ(Finish(Client->RequestSetBirthDate("2000-1-31")), TaskStatus::Failed);
  EXPECT_EQ(Requests.size(), 1u);
  Serve(R"({"responseCode":"1602"})");
  EXPECT_EQ(ResultOf(Client->RequestCheckBirthDate()), UserCheckBirthDateResponseCode::_1602);
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(NetworkClientTest, FlagsFollowTheServer) {
  Serve(R"({"responseCode":"0","flags":[{"label":"a","value":"1",)"
        R"("createdAt":"2026-01-01T00:00:00","updatedAt":"2026-01-01T00:00:00"}]})");
  EXPECT_EQ(ResultOf(Client->RequestSystemFlagGet({"a"})).size(), 1u);
  // Setting b adds to the flags read before, and a keeps its value.
  EXPECT_EQ(Finish(Client->RequestSystemFlagSet(SystemFlagData{.Label = "b", .Value = "2"})),
            TaskStatus::Succeeded);
  EXPECT_EQ(State.Flags, (std::map<std::string, std::string>{{"a", "1"}, {"b", "2"}}));
}

TEST_F(NetworkClientTest, LinksAreMadeFromTheServersCodes) {
  // The uuid goes into the address in lower case.
  Serve(R"({"responseCode":"0","shortCode":"xyz","uuid":"0A0B0C0D-0000-0000-0000-000000000001"})");
  EXPECT_EQ(ResultOf(Client->GetSystemLinkShort("https://long")), "https://api/link/xyz");
  EXPECT_EQ(ResultOf(Client->RequestLinkRedirectUrlPublishAsync(3)),
            "https://api/link/redirectUrl/to/0a0b0c0d-0000-0000-0000-000000000001");
}

TEST_F(NetworkClientTest, TheCampaignNeedsTheMakersId) {
  // The call first refreshes the links and then asks for the reward, so the two answers are set
  // separately.
  const auto reward = [this](std::string links, std::string code) {
    ServePaths({{"/user/idaasRefreshSocialIdLink", Json(links)},
                {"/idCampaign/receive", Json(R"({"responseCode":")" + code + "\"}")}});
    return ResultOf(Client->CheckAndLinkQvIdThenRequestReward());
  };
  EXPECT_FALSE(reward("{}", "0").Campaign);
  State.Campaign = MasterIdCampaign{.Id = 7};

  EXPECT_FALSE(reward(R"({"responseCode":"1"})", "0").Campaign) << "a failed answer has no links";
  // Neither LINE nor an entry without a type counts as linked, yet the campaign is still returned.
  const std::string others = R"({"responseCode":"0","socialIdLinks":[{"idType":"LINE"},{}]})";
  EXPECT_EQ(reward(others, "0").Campaign->Id, 7);
  EXPECT_FALSE(State.QvIdLinked);

  const std::string linked = R"({"responseCode":"0","socialIdLinks":[{"idType":"QV_ID"}]})";
  // 410104 counts as received and 410101 does not. Once the reward has been shown, even 410104 no
  // longer reports it.
  EXPECT_TRUE(reward(linked, "410104").IsReceived);
  EXPECT_TRUE(State.QvIdLinked);
  EXPECT_EQ(Requests.back().Body, R"({"masterIdCampaignId":7})");
  EXPECT_FALSE(reward(linked, "410101").IsReceived);
  State.RewardShown = true;
  EXPECT_FALSE(reward(linked, "410104").IsReceived);
}

TEST_F(NetworkClientTest, TheErrorOfAnEventLeadsToTheOwnRoom) {
  // The count runs on through both rounds, so it is 0 after the first and 1 after the second.
  for (const bool gotoMyRoom : {false, true}) {
    Client->OpenApiErrorDialog("終了しました", gotoMyRoom);
    Answer(true);
    EXPECT_EQ(Dialogs.WentToMyRoom, gotoMyRoom ? 1 : 0);
  }
  EXPECT_FALSE(Dialogs.Questions[0].IsPriority);
  EXPECT_EQ(Dialogs.Questions[0].OkText, "退出する");
}

}  // namespace
}  // namespace Zorvan
