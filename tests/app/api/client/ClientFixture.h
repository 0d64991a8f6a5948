#pragma once

#include <deque>
#include <functional>
#include <map>

#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/NetworkShieldController.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/masterdata/tables/CampaignTables.h"
#include "app/user/AvatarDataMigrator.h"
#include "app/user/holdings/CharacterHoldings.h"
#include "app/user/holdings/FollowAnswers.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// Dialogs that wait for the test to answer them.
struct RecordedDialogs : IErrorDialogs {
  // Keeps the question together with the means to answer it, so a test can look at its texts first
  // and decide later.
  struct Asked : ErrorQuestion {
    CompletionSource<bool> Answer;
  };

  Task<bool> AskAsync(ErrorQuestion question, CancelToken token) override {
    // This method is not a coroutine, so the exception leaves the call itself and the caller never
    // receives a task.
    if (IsBroken) throw std::runtime_error("the dialog can't be loaded");
    Questions.push_back({question, {}});
    // The cancel handler gets its own copy, because the entry in Questions may have been cleared
    // by the time it runs. Cancelling answers the question with false, as a refusal would.
    const CompletionSource<bool> answer = Questions.back().Answer;
    token.OnCancel([answer] { answer.TrySetResult(false); });
    return answer.GetTask();
  }
  Task<bool> ShowMaintenanceAsync(std::string notice) override {
    Notices.push_back(notice);
    co_return true;
  }
  void CloseAll() override { ++ClosedAll; }
  bool IsAtTitle() const override { return AtTitle; }
  void GoToTitle() override { ++WentToTitle; }
  void GoToMyRoom() override { ++WentToMyRoom; }
  Task<> ShowPageAsync(std::string url) override {
    Pages.push_back(url);
    co_return;
  }

  // Oldest first and kept after being answered, so the size counts every question since the last
  // clear. Growing a deque at its end leaves references to earlier entries valid.
  std::deque<Asked> Questions;
  std::vector<std::string> Notices;
  std::vector<std::string> Pages;
  bool IsBroken = false;
  bool AtTitle = false;
  int ClosedAll = 0;
  int WentToTitle = 0;
  int WentToMyRoom = 0;
};

// Answers the client's questions about the app from fields that tests set beforehand, and keeps
// what the client reports so they can read it afterwards.
struct PlainState : IClientState {
  std::string ErrorText(std::int32_t code) const override {
    // A code without a text gives an empty string, not an error.
    const auto found = ErrorTexts.find(code);
    return found == ErrorTexts.end() ? "" : found->second;
  }
  bool IsJapanese() const override { return Japanese; }
  std::optional<std::int32_t> MasterDataVersion() const override { return MasterVersion; }
  Task<bool> IsNewAssetAvailable() override {
    ++AssetChecks;
    co_return NewAssets;
  }
  bool BringUpToDate(Avatar& avatar) override { return AvatarDataMigrator::Migrate(avatar); }
  DateTime ServerTime() const override { return Time; }
  void SetServerTime(DateTime time) override { Time = time; }
  std::string LoginAccessToken() const override { return LoginToken; }
  void SetLoginAccessToken(std::string token) override { LoginToken = token; }
  void KeepLogin(std::string, std::string token) override {
    // An empty token leaves the one already kept untouched.
    if (!token.empty()) LoginToken = token;
  }
  void UpdateSystemFlag(std::string label, std::string value) override { Flags[label] = value; }
  Box<MasterIdCampaign> OpenIdCampaign() const override { return Campaign; }
  void SetIdaasQvIdLinked(bool isLinked) override { QvIdLinked = isLinked; }
  bool IsQvIdRewardDialogShown() const override { return RewardShown; }
  void ReportApiError(const std::string& operationId, std::int64_t status,
                      const std::string& text) override {
    // One line for each error, such as "InformationListPost 404 ProtocolError", which tests
    // compare by its beginning.
    ApiErrors.push_back(operationId + " " + std::to_string(status) + " " + text);
  }

  CharacterHoldings Owned;
  std::map<std::int32_t, std::string> ErrorTexts;
  std::map<std::string, std::string> Flags;
  std::vector<std::string> ApiErrors;
  // Empty while the client holds no master data; a version sent by the server then counts as no
  // change.
  std::optional<std::int32_t> MasterVersion;
  Box<MasterIdCampaign> Campaign;
  DateTime Time{2026, 4, 1};
  std::string LoginToken;
  bool Japanese = true;
  bool NewAssets = false;
  bool QvIdLinked = false;
  bool RewardShown = false;
  int AssetChecks = 0;
};

// The whole client as the app has it, on the test clock, with a server in memory.
class ClientFixture : public AppTest {
 protected:
  explicit ClientFixture(const PlatformOptions& options) : AppTest(options) {
    // The host keeps plain pointers to members of this fixture, so they are good only as long as
    // the fixture lives.
    ClientHost::Current() = {.Dialogs = &Dialogs, .State = &State};
    // Returns a reference, so what the answers change lands in State.Owned itself and not in a
    // copy.
    FollowAnswers([this]() -> CharacterHoldings& { return State.Owned; });
    ZorvanServiceSettings::Current().S3Url = "https://static";
    UseApi("https://api");
    ApiManager::SetAccessToken("token");

    Shield = SceneObject::Create("shield");
    Loading = SceneObject::Create("loading");
    TransparentShield = SceneObject::Create("transparent");
    SceneObject* resident = SceneObject::Create("resident");
    auto* controller = resident->Add<NetworkShieldController>(Shield, Loading, TransparentShield);
    Client = resident->Add<NetworkClient>(controller);
    Step();
  }
  // Both handlers capture the fixture before its own members are constructed, so they may run only
  // once construction is over. Server starts out empty, and calling an empty std::function throws,
  // so a test has to set it before its first request.
  ClientFixture()
      : ClientFixture({.HttpHandler =
                           [this](const HttpRequest& request) {
                             // Recorded before the server is asked, so a server function can count
                             // the request it is answering.
                             Requests.push_back(request);
                             return Server(request);
                           },
                       .HttpDelay = [this](const HttpRequest&) { return AnswerDelay; }}) {}

  static void UseApi(std::string url) {
    // The address is held in two places, which have to change together.
    ZorvanServiceSettings::Current().APIUrl = url;
    ApiManager::SetBasePath(url);
  }

  // What stands behind the address of the API.
  static std::string PathOf(const HttpRequest& request) {
    return request.Url.substr(ApiManager::Settings().BasePath.size());
  }

  // Answers are read on another thread, which needs real time.
  void StepUntil(const std::function<bool()>& condition) { Until(condition, "the server", 0.1); }
  template <class T>
  TaskStatus Finish(const Task<T>& task) {
    StepUntil([&] { return !task.IsPending(); });
    // The outcome is handed back as a status, so a canceled or failed task counts as seen without
    // anyone reading its result.
    task.State()->MarkObserved();
    return task.Status();
  }
  template <class T>
  T ResultOf(const Task<T>& task) {
    Finish(task);
    return task.Result();
  }
  void Answer(bool isOk) {
    // A failed ASSERT returns only from this helper; the test that called it goes on.
    ASSERT_FALSE(Dialogs.Questions.empty());
    Dialogs.Questions.back().Answer.TrySetResult(isOk);
  }
  // Answers every request with this body.
  void Serve(std::string json) {
    Server = [json](const HttpRequest&) { return HttpResponse::Answer(200, json); };
  }
  // Gives every request the same status, with 0 standing for no connection.
  void ServeStatus(int status) {
    Server = [status](const HttpRequest&) {
      return status ? HttpResponse::Answer(status) : HttpResponse::NoConnection("off");
    };
  }

  RecordedDialogs Dialogs;
  PlainState State;
  // Members are initialised after the base class, so the platform that AppTest is given options
  // for is asked for its device only then.
  Device& Phone = Platform::Current().Device();
  std::vector<HttpRequest> Requests;
  std::function<HttpResponse(const HttpRequest&)> Server;
  // Read anew for each request, so a test can change it between calls.
  double AnswerDelay = 0;
  Ref<SceneObject> Shield, Loading, TransparentShield;
  Ref<NetworkClient> Client;
};

}  // namespace Zorvan
