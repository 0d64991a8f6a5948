#include "app/core/SceneTransitionManager.h"

#include <algorithm>
#include <ranges>

#include "app/core/Constants.h"
#include "app/core/IScreens.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneMainBase.h"
#include "app/core/input/OnScreenStickExt.h"
#include "app/core/scene/AsksWhenLeft.h"
#include "app/core/scene/EndsWhenLeft.h"
#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "app/core/scene/TransitionProgress.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/ui/global/ScreenTurner.h"
#include "app/world/areas/AreaSceneParams.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/text/Ascii.h"
#include "engine/text/Utf8.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

IScreens& Screens() {
  return *MainSystem::Instance()->Screens;
}

auto FindLast(const std::vector<SceneHistoryNode>& history, std::string_view sceneName) {
  const auto found = std::find_if(history.rbegin(), history.rend(), [&](const auto& node) {
    return Ascii::IsSame(node.SceneName, sceneName);
  });
  return found == history.rend() ? history.end() : found.base() - 1;
}

bool IsOver(const SceneParamPtr& param) {
  const auto* ending = dynamic_cast<const EndsWhenLeft*>(param.get());
  return ending && ending->IsOver();
}

// No way leads back to what the user has left for good.
void ForgetWhatIsOver(std::vector<SceneHistoryNode>& history, const Ref<SceneMainBase>& left) {
  const auto* scene = dynamic_cast<const EndsWhenLeft*>(left.Get());
  const std::string name = scene && scene->IsOver() ? left->Owner()->GetScene()->Name() : "";
  std::erase_if(history, [&](const SceneHistoryNode& node) {
    return IsOver(node.Param) || node.SceneName == name;
  });
}

// Whoever sends the user elsewhere doesn't wait for a scene that takes no notice of it.
Task<> UnlessCanceled(Task<> task, CancelToken token) {
  const CompletionSource<> canceled(token);
  co_await WhenAny({task, canceled.GetTask()});
  token.ThrowIfCanceled();
  co_await task;
  canceled.TrySetResult();
}

// The loading screen that the area's world has at present.
Box<MasterExclusiveLoading> LoadingScreenOf(const MasterArea& area) {
  if (!MasterDataManager::HasCurrent()) return nullptr;
  const MasterExclusiveLoading* screen =
      MasterDataManager::Current().ExclusiveLoading->GetOpeningRecordByWorldId(
          area.WorldId.ToInt32());
  return screen ? Box(*screen) : nullptr;
}

}  // namespace

struct SceneTransitionManager::Journey {
  bool IsSent() const { return Options.IsForced; }
  bool GoesFirst() const { return IsSent() || SceneName == TITLE_SCENE; }

  std::string SceneName;
  SceneParamPtr Param;
  GoToOptions Options;
  ILoadingPanel* Panel = nullptr;
  // Cancelled when a newer journey needs the way.
  CancelSource Life;
  // Cancelled when a newer journey begins: what this one still waits for is no longer wanted.
  CancelSource Wanted;
  CompletionSource<> Ended;
  // Until it has gone; what it still waits for leads nowhere any more.
  Ref<SceneMainBase> LeftScene;
  // Its questions are answered, and its download is there.
  bool IsReady = false;
};

std::string SceneNameIn(std::string_view function) {
  // "… [TScene = Zorvan::Scene::TitleScene]"
  std::string_view type = function.substr(0, function.rfind(']'));
  type.remove_prefix(type.find_last_of(" :") + 1);
  std::string name(type);
  for (std::size_t at; (at = name.find("Scene")) != std::string::npos;) name.erase(at, 5);
  return name;
}

void SceneTransitionManager::SetLoadingPanels(ILoadingPanel* standard, ILoadingPanel* exclusive) {
  _panel = _standardPanel = standard;
  _exclusivePanel = exclusive;
}

void SceneTransitionManager::GoTo(std::string sceneName, SceneParamPtr param, GoToOptions options) {
  const auto journey = std::make_shared<Journey>(Journey{
      std::move(sceneName), std::move(param), std::move(options), _standardPanel,
      CancelSource::Linked({LifeToken()}), CancelSource::Linked({LifeToken()})});
  if (!MayBegin(*journey)) return journey->Options.OnCanceled(journey->SceneName, journey->Param);
  const std::shared_ptr<Journey> former = std::exchange(_journey, journey);
  if (former) former->Wanted.Cancel();
  TravelAsync(journey).Forget();
}

bool SceneTransitionManager::MayBegin(const Journey& journey) const {
  if (!_journey) return true;
  // Whoever is on the way there may have signed out already.
  if (_journey->SceneName == TITLE_SCENE && _journey->IsReady) return false;
  // Whoever is sent there does not wait until they have answered whether they want to go.
  const bool isNewlySent = journey.IsSent() && !_journey->IsSent() && !_journey->IsReady;
  const bool isSame = journey.SceneName == _journey->SceneName && journey.Param == _journey->Param;
  const bool isLedOn = IsGoingToScene() && !_travelling->LeftScene;
  return isNewlySent || (!isSame && (journey.GoesFirst() || isLedOn));
}

bool SceneTransitionManager::GotoPreviousScene() {
  const SceneHistoryNode* previous = PreviousScene();
  if (!previous) return false;
  GoTo(previous->SceneName, previous->Param);
  return true;
}

bool SceneTransitionManager::BackToScene(std::string_view sceneName) {
  if (!CanBackScene()) return false;
  const auto node = FindLast(_history, sceneName);
  if (node == _history.end()) return false;
  GoTo(node->SceneName, node->Param);
  return true;
}

void SceneTransitionManager::Reload() {
  if (const SceneHistoryNode* last = LastOpenedScene()) GoTo(last->SceneName, last->Param);
}

Task<TaskCompletionStatus> SceneTransitionManager::AddAsync(std::string sceneName) {
  const Task<> loading = App::Current().Scenes().LoadAsync(sceneName, SceneMode::Additive);
  co_return co_await OrFalse(loading, {}) ? TaskCompletionStatus::Succeed
                                          : TaskCompletionStatus::Fault;
}

Task<> SceneTransitionManager::TravelAsync(std::shared_ptr<Journey> journey) {
  PlayerHold standing = PlayerHold::Take();
  const AtEnd over([this, journey] {
    if (_journey == journey) _journey = nullptr;
    if (_travelling == journey) _travelling = nullptr;
    journey->Ended.TrySetResult();
  });
  journey->IsReady = co_await PrepareAsync(*journey);
  if (journey->IsReady) co_await WaitForTheWayAsync();
  if (journey->IsReady && (_journey == journey || IsLeftCovered())) {
    co_await ChangeSceneAsync(journey, std::move(standing));
  } else {
    // Whoever hears of it may go elsewhere at once.
    if (_journey == journey) _journey = nullptr;
    journey->Options.OnCanceled(journey->SceneName, journey->Param);
  }
}

Task<bool> SceneTransitionManager::PrepareAsync(Journey& journey) {
  const bool isChosen = !journey.IsSent() && !_travelling;
  if (isChosen && !co_await OrFalse(AsksWhenLeft::AskAsync(journey.Wanted.Token()), LifeToken()))
    co_return false;
  const auto area = std::dynamic_pointer_cast<const MasterAreaSceneParams>(journey.Param);
  const std::string where =
      area ? journey.SceneName + " (" +
                 Localized(area->MasterArea->Name, area->MasterArea->NameEn).Str() + ")"
           : journey.SceneName;
  Platform::Current().Device().CrashReports->SetKey(CrashReportKeys::SCENE_TRANSITION_KEY, where);
  if (!area) co_return true;
  GoToOptions& options = journey.Options;
  if (DownloadAreaAssets) {
    const Task<> download =
        DownloadAreaAssets(*area->MasterArea, options.AreaName, options.NeedConfirmAssetDownload);
    const bool isDownloaded =
        co_await OrFalse(UnlessCanceled(download, journey.Wanted.Token()), LifeToken());
    if (!isDownloaded) co_return false;
  }
  Box<MasterExclusiveLoading>& screen = options.ExclusiveLoading;
  if (!screen) screen = LoadingScreenOf(*area->MasterArea);
  if (_exclusivePanel && screen && OpenTermExtension::IsOpen(*screen)) {
    journey.Panel = _exclusivePanel;
  }
  co_return true;
}

// A journey that goes on behind the cover of another one keeps the screen covered.
void SceneTransitionManager::UsePanel(ILoadingPanel* panel) {
  ILoadingPanel* other = panel == _standardPanel ? _exclusivePanel : _standardPanel;
  const float cover = SceneFader()->Group->Alpha;
  if (other) {
    other->Hide();
    other->SetActive(false);
  }
  _panel = panel;
  _panel->SetActive(true);
  SceneFader()->Group->Alpha = cover;
}

Task<> SceneTransitionManager::PrepareExclusivePanelAsync(const Journey& journey) {
  const OrientationChange turn = CheckOrientationChange(journey.SceneName, journey.Param.get());
  const bool isPortrait = IsPortrait(Screen::Current().Orientation()) != turn.NeedChange;
  // The way there does not depend on its picture.
  const bool isReady = co_await OrFalse(
      _exclusivePanel->SetExclusiveLoading(journey.Options.ExclusiveLoading, isPortrait),
      LifeToken());
  if (!isReady) UsePanel(_standardPanel);
}

// A scene that is still loading is given up; one that is being uncovered is entered first.
Task<> SceneTransitionManager::WaitForTheWayAsync() {
  const std::shared_ptr<Journey> former = _travelling;
  if (!former) co_return;
  former->Life.Cancel();
  co_await former->Ended.GetTask();
}

// A journey was given up behind the cover, and the newest may never begin: somebody has to go on.
bool SceneTransitionManager::IsLeftCovered() const {
  const bool isNewestReady = _journey && _journey->IsReady;
  return !_travelling && !isNewestReady && SceneFader()->Group->Alpha > 0;
}

Task<> SceneTransitionManager::ChangeSceneAsync(std::shared_ptr<Journey> journey,
                                                PlayerHold standing) {
  const auto& [sceneName, param, options, panel, life, wanted, ended, leftScene, isReady] =
      *journey;
  _travelling = journey;
  UsePanel(panel);
  if (panel == _exclusivePanel) co_await PrepareExclusivePanelAsync(*journey);
  OnSceneChangeStarted.Publish();
  const OrientationChange turn = CheckOrientationChange(sceneName, param.get());
  if (turn.NeedChange) Screens().RotateAsync().Forget();
  co_await SceneFader()->FadeOutAsync();
  // Nobody presses what they can't see.
  SceneFader()->Group->BlocksTouches = true;

  // From here on whatever fails leads to a scene that loads, and uncovers the screen.
  Outcome outcome = co_await TryAsync(LeaveForAsync(journey, turn.IsForce));
  const bool isCanceled = outcome.IsCanceled;
  if (isCanceled && !life.IsCanceled() && !options.Otherwise.empty()) {
    _history = {{options.Otherwise, nullptr}};
  }
  while (outcome.IsCanceled && !life.IsCanceled()) outcome = co_await RollBackAsync();
  // A newer journey goes on from here, behind the same cover.
  if (life.IsCanceled()) co_return;

  co_await SceneFader()->FadeInAsync();
  _panel->Hide();
  _travelling = nullptr;
  if (_journey == journey) _journey = nullptr;
  standing = {};
  OnSceneChangeFinished.Publish();
  if (outcome.Main) outcome.Main->StartScene();
  if (!isCanceled) options.OnCompleted(sceneName, param);
  UpdateHistory(sceneName, param, isCanceled);
}

Task<Ref<SceneMainBase>> SceneTransitionManager::LeaveForAsync(std::shared_ptr<Journey> journey,
                                                               bool isForce) {
  const CancelToken token = journey->Life.Token();
  co_await Screens().CloseViewsAsync(token);
  Screens().CloseDialogsAndPanels(journey->SceneName == TITLE_SCENE);
  _panel->Show(isForce);
  token.ThrowIfCanceled();
  co_return co_await TransitionAsync(journey->SceneName, journey->Param, token);
}

Task<SceneTransitionManager::Outcome> SceneTransitionManager::TryAsync(
    Task<Ref<SceneMainBase>> transition) {
  try {
    co_return Outcome{.Main = co_await transition};
  } catch (const std::exception&) {
    App::Current().ReportFailure(std::current_exception());
    co_return Outcome{.IsCanceled = true};
  }
}

Task<Ref<SceneMainBase>> SceneTransitionManager::TransitionAsync(std::string sceneName,
                                                                 SceneParamPtr param,
                                                                 CancelToken token) {
  if (CheckOrientationChange(sceneName, param.get()).NeedChange) co_await Screens().RotateAsync();
  Screen::Current().SetHeld(LiesOneWay(sceneName, param.get()));
  for (OnScreenStickExt* stick : App::Current().Scenes().FindAll<OnScreenStickExt>())
    stick->Release();

  // Says that a scene is loading for as long as it does.
  struct Going {
    std::string& Name;
    ~Going() { Name.clear(); }
  };
  _goingTo = sceneName;
  const Going going{_goingTo};
  _travelling->LeftScene = App::Current().Scenes().FindFirst<SceneMainBase>();
  TransitionProgress progress(*_panel);
  progress.BeginPhase(0.1f, true);
  co_await CleanUpCurrentSceneAsync(token);
  ForgetWhatIsOver(_history, _travelling->LeftScene);
  if (IsOver(param)) throw Canceled();
  progress.BeginPhase(0.6f, false);
  co_await App::Current().Scenes().LoadAsync(sceneName, SceneMode::Single,
                                             [&](float loaded) { progress.Report(loaded); });
  // An answer that came late may have opened one, which would lie over the next scene.
  co_await OrNone(Screens().CloseViewsAsync(token), token);
  progress.BeginPhase(0.9f, true);
  co_return co_await InitializeNewSceneAsync(param, token);
}

Task<> SceneTransitionManager::CleanUpCurrentSceneAsync(CancelToken token) {
  const Ref<SceneMainBase> main = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (!main) co_return;
  co_await main->FormatAsync(token);
  main->OnFormatted();
  const auto* subscriber = dynamic_cast<const ILiveServiceSubscriber<>*>(main.Get());
  if (ILiveService* service = subscriber ? subscriber->LiveService() : nullptr) {
    co_await service->LeaveAsync(token);
  }
}

Task<Ref<SceneMainBase>> SceneTransitionManager::InitializeNewSceneAsync(SceneParamPtr param,
                                                                         CancelToken token) {
  const Ref<SceneMainBase> main = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (main) {
    const CancelSource life = CancelSource::Linked({token, main->LifeToken()});
    co_await UnlessCanceled(main->InitializeAsync(param, life.Token()), token);
    main->OnInitialized();
  }
  OnSceneMainBaseLoaded.Publish(main);
  co_return main;
}

// Tries the last scene of the history, which falls out of it when it does not load either.
Task<SceneTransitionManager::Outcome> SceneTransitionManager::RollBackAsync() {
  // The scene that failed may have opened its own, which would pass for those of the next.
  co_await OrNone(Screens().CloseViewsAsync(LifeToken()), LifeToken());
  if (_history.empty()) {
    // A scene that can't be tidied up is left all the same.
    co_await OrNone(CleanUpCurrentSceneAsync(LifeToken()), LifeToken());
    if (CheckOrientationChange(TITLE_SCENE, nullptr).NeedChange) co_await Screens().RotateAsync();
    Screen::Current().SetHeld(true);
    co_await App::Current().Scenes().LoadAsync(TITLE_SCENE);
    // The controls of the scene that was left must not lie over the title.
    OnSceneMainBaseLoaded.Publish(App::Current().Scenes().FindFirst<SceneMainBase>());
    co_return Outcome{};
  }
  const SceneHistoryNode last = _history.back();
  _history.pop_back();
  const Outcome outcome =
      co_await TryAsync(TransitionAsync(last.SceneName, last.Param, LifeToken()));
  if (!outcome.IsCanceled) _history.push_back(last);
  co_return outcome;
}

// Going back to a scene forgets what was visited after it.
void SceneTransitionManager::UpdateHistory(const std::string& sceneName, const SceneParamPtr& param,
                                           bool isCanceled) {
  if (sceneName == TITLE_SCENE) {
    _history.clear();
  } else if (!isCanceled) {
    _history.erase(FindLast(_history, sceneName), _history.end());
    if (!Utf8::IsBlank(sceneName)) _history.push_back({sceneName, param});
  }
}

bool SceneTransitionManager::LiesOneWay(const std::string& sceneName, const SceneParam* param) {
  if (const auto* area = dynamic_cast<const AreaControlSceneParams*>(param)) {
    return area->IsForceLandscapeScene() || !area->LandscapeViewAllowed();
  }
  return sceneName != "MyRoom" && sceneName != "UserRoom";
}

SceneTransitionManager::OrientationChange SceneTransitionManager::CheckOrientationChange(
    const std::string& sceneName, const SceneParam* param) {
  const bool isLandscape = IsLandscape(Screen::Current().Orientation());
  const auto* area = dynamic_cast<const AreaControlSceneParams*>(param);
  if (area && area->IsForceLandscapeScene()) return {!isLandscape, !isLandscape};
  if (LiesOneWay(sceneName, param)) return {isLandscape, false};
  // All others are seen as their user has the screen, which the last scene may have turned.
  return {isLandscape != ScreenTurner::LiesForUser(), false};
}

const SceneHistoryNode* SceneTransitionManager::LastOpenedScene() const {
  return _history.empty() ? nullptr : &_history.back();
}

const SceneHistoryNode* SceneTransitionManager::PreviousScene() const {
  return _history.size() < 2 ? nullptr : &_history[_history.size() - 2];
}

std::string SceneTransitionManager::LastLoadedSceneName() const {
  return _history.empty() ? std::string() : _history.back().SceneName;
}

SceneParamPtr SceneTransitionManager::LastLoadedSceneParam() const {
  return _history.empty() ? nullptr : _history.back().Param;
}

bool SceneTransitionManager::LoadingWindowActive() const {
  return _panel->IsLoadingWindowActive();
}

Task<> SceneTransitionManager::WaitWhileLoadingWindowActive() {
  return WaitUntil([this] { return !LoadingWindowActive(); }, LifeToken());
}

Task<> SceneTransitionManager::ShowBackgroundCanvasAsync(bool isShow) {
  // A journey has brought the cover for itself, and takes it away in the end.
  if (IsChangingScene()) co_return;
  Fader* cover = SceneFader();
  if (!isShow) {
    if (cover->Group->Alpha > 0) co_await cover->FadeInAsync();
    co_return;
  }
  co_await cover->FadeOutAsync();
  // Nobody presses what they can't see.
  cover->Group->BlocksTouches = true;
}

void SceneTransitionManager::SetTips(std::int32_t id) { _panel->SetTips(id); }
void SceneTransitionManager::SetTipsImage(std::int32_t id) { _panel->SetTipsImage(id); }

Fader* SceneTransitionManager::SceneFader() const {
  return _panel->Cover();
}

}  // namespace Zorvan
