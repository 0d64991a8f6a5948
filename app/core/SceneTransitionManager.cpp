#include "app/core/SceneTransitionManager.h"

#include <algorithm>
#include <cctype>
#include <ranges>

#include "app/core/Constants.h"
#include "app/core/IScreens.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneMainBase.h"
#include "app/core/input/OnScreenStickExt.h"
#include "app/core/scene/AreaSceneParams.h"
#include "app/core/scene/Fader.h"
#include "app/core/scene/ILoadingPanel.h"
#include "app/core/scene/TransitionProgress.h"
#include "app/core/util/ScreenOrientationExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterExclusiveLoadingController.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"
#include "engine/text/Utf8.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Screen.h"
#include "engine/assets/AssetError.h"

namespace Zorvan {

namespace {

IScreens& Screens() {
  return *MainSystem::Instance()->Screens;
}

bool EqualsIgnoringCase(std::string_view a, std::string_view b) {
  return std::ranges::equal(
      a, b, [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

auto FindLast(const std::vector<SceneHistoryNode>& history, std::string_view sceneName) {
  const auto found = std::find_if(history.rbegin(), history.rend(), [&](const auto& node) {
    return EqualsIgnoringCase(node.SceneName, sceneName);
  });
  return found == history.rend() ? history.end() : found.base() - 1;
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
  ChangeSceneAsync(std::move(sceneName), std::move(param), std::move(options)).Forget();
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
  try {
    co_await App::Current().Scenes().LoadAsync(sceneName, SceneMode::Additive);
    co_return TaskCompletionStatus::Succeed;
  } catch (const std::exception&) {
    co_return TaskCompletionStatus::Fault;
  }
}

Task<> SceneTransitionManager::ChangeSceneAsync(std::string sceneName, SceneParamPtr param,
                                                GoToOptions options) {
  if (!co_await PrepareAsync(sceneName, param, options)) {
    options.OnCanceled(sceneName, param);
    co_return;
  }
  const OrientationChange turn = CheckOrientationChange(sceneName, param.get());
  if (_panel == _exclusivePanel) {
    const bool isPortrait = IsPortrait(Screen::Current().Orientation()) != turn.NeedChange;
    try {
      co_await _panel->SetExclusiveLoading(options.ExclusiveLoading, isPortrait);
    } catch (const AssetError&) {
      // The way there does not depend on its picture.
      UsePanel(_standardPanel);
    }
  }

  auto underWay = std::make_shared<char>();
  _changeUnderWay = underWay;
  OnSceneChangeStarted.Publish();
  if (turn.NeedChange) Screens().RotateAsync().Forget();
  co_await SceneFader()->FadeOutAsync();
  // Nobody presses what they can't see.
  SceneFader()->Group->BlocksTouches = true;

  // From here on whatever fails leads to a scene that loads, and uncovers the screen.
  Outcome outcome = co_await TryAsync(LeaveForAsync(sceneName, param, turn.IsForce));
  underWay.reset();
  const bool isCanceled = outcome.IsCanceled;
  // A newer change goes on from here, such as the way to the title after a refused retry.
  if (isCanceled && !_changeUnderWay.expired()) co_return;
  while (outcome.IsCanceled) outcome = co_await RollBackAsync();

  co_await SceneFader()->FadeInAsync();
  _panel->Hide();
  OnSceneChangeFinished.Publish();
  if (outcome.Main) outcome.Main->StartScene();
  if (!isCanceled) options.OnCompleted(sceneName, param);
  UpdateHistory(sceneName, param, isCanceled);
}

Task<bool> SceneTransitionManager::PrepareAsync(std::string sceneName, SceneParamPtr param,
                                                GoToOptions& options) {
  const auto area = std::dynamic_pointer_cast<const MasterAreaSceneParams>(param);
  const std::string where =
      area ? sceneName + " (" + Localized(area->MasterArea->Name, area->MasterArea->NameEn).Str() + ")"
           : sceneName;
  Platform::Current().Device().CrashReports->SetKey(CrashReportKeys::SCENE_TRANSITION_KEY, where);
  if (!area) {
    UsePanel(_standardPanel);
    co_return true;
  }
  if (DownloadAreaAssets) {
    const bool isDownloaded = co_await WithoutCancel(
        DownloadAreaAssets(*area->MasterArea, options.AreaName, options.NeedConfirmAssetDownload));
    if (!isDownloaded) co_return false;
  }
  Box<MasterExclusiveLoading>& screen = options.ExclusiveLoading;
  if (!screen) screen = LoadingScreenOf(*area->MasterArea);
  const bool isExclusive = _exclusivePanel && screen && OpenTermExtension::IsOpen(*screen);
  UsePanel(isExclusive ? _exclusivePanel : _standardPanel);
  co_return true;
}

void SceneTransitionManager::UsePanel(ILoadingPanel* panel) {
  _panel = panel;
  ILoadingPanel* other = panel == _standardPanel ? _exclusivePanel : _standardPanel;
  if (other) other->SetActive(false);
  _panel->SetActive(true);
}

Task<Ref<SceneMainBase>> SceneTransitionManager::LeaveForAsync(std::string sceneName,
                                                               SceneParamPtr param, bool isForce) {
  co_await Screens().CloseViewsAsync(LifeToken());
  Screens().CloseDialogsAndPanels();
  _panel->Show(isForce);
  co_return co_await TransitionAsync(sceneName, param);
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
                                                                 SceneParamPtr param) {
  if (CheckOrientationChange(sceneName, param.get()).NeedChange) co_await Screens().RotateAsync();
  for (OnScreenStickExt* stick : App::Current().Scenes().FindAll<OnScreenStickExt>()) stick->Release();
  if (_goingTo == sceneName) co_return nullptr;

  // Says that a scene is loading for as long as it does.
  struct Going {
    std::string& Name;
    ~Going() { Name.clear(); }
  };
  _goingTo = sceneName;
  const Going going{_goingTo};
  const CancelToken token = LifeToken();
  TransitionProgress progress(*_panel);
  progress.BeginPhase(0.1f, true);
  co_await CleanUpCurrentSceneAsync(token);
  progress.BeginPhase(0.6f, false);
  co_await App::Current().Scenes().LoadAsync(sceneName, SceneMode::Single,
                                             [&](float loaded) { progress.Report(loaded); });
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
    co_await main->InitializeAsync(param, life.Token());
    main->OnInitialized();
  }
  OnSceneMainBaseLoaded.Publish(main);
  co_return main;
}

// Tries the last scene of the history, which falls out of it when it does not load either.
Task<SceneTransitionManager::Outcome> SceneTransitionManager::RollBackAsync() {
  if (_history.empty()) {
    try {
      co_await CleanUpCurrentSceneAsync(LifeToken());
    } catch (const std::exception&) {
      // A scene that can't be tidied up is left all the same.
    }
    if (CheckOrientationChange(TITLE_SCENE, nullptr).NeedChange) co_await Screens().RotateAsync();
    co_await App::Current().Scenes().LoadAsync(TITLE_SCENE);
    co_return Outcome{};
  }
  const SceneHistoryNode last = _history.back();
  _history.pop_back();
  const Outcome outcome = co_await TryAsync(TransitionAsync(last.SceneName, last.Param));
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

SceneTransitionManager::OrientationChange SceneTransitionManager::CheckOrientationChange(
    const std::string& sceneName, const SceneParam* param) {
  const bool isLandscape = IsLandscape(Screen::Current().Orientation());
  if (const auto* area = dynamic_cast<const AreaControlSceneParams*>(param)) {
    if (area->IsForceLandscapeScene()) return {!isLandscape, !isLandscape};
    return {isLandscape && !area->LandscapeViewAllowed(), false};
  }
  const bool isFree = sceneName == "MyRoom" || sceneName == "UserRoom";
  return {isLandscape && !isFree, false};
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
  Fader* cover = _standardPanel->Cover();
  return isShow ? cover->FadeOutAsync() : cover->FadeInAsync();
}

void SceneTransitionManager::SetTips(std::int32_t id) { _panel->SetTips(id); }
void SceneTransitionManager::SetTipsImage(std::int32_t id) { _panel->SetTipsImage(id); }

Fader* SceneTransitionManager::SceneFader() const {
  return _panel->Cover();
}

}  // namespace Zorvan
