#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "app/core/SceneParam.h"
#include "app/core/TaskCompletionStatus.h"
#include "app/core/input/PlayerHold.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/record/Box.h"

namespace Zorvan {

class Fader;
class ILoadingPanel;
class SceneMainBase;
struct MasterArea;
struct MasterExclusiveLoading;

struct SceneHistoryNode {
  std::string SceneName;
  SceneParamPtr Param;
};

struct GoToOptions {
  using Notice = Callback<void(const std::string& sceneName, const SceneParamPtr& param)>;

  // Names the area in the question before its download.
  std::string AreaName;
  bool NeedConfirmAssetDownload = true;
  // In place of the loading screen that the area's world has.
  Box<MasterExclusiveLoading> ExclusiveLoading;
  // The user is sent there, by an operator or because the place is gone: this takes the place of
  // the journey that they may be on. The way to the title always does.
  bool IsForced = false;
  // The scene to go to when this one can't be entered, in place of where the user came from.
  std::string Otherwise;
  // The area's download was declined or failed, or another journey was under way.
  Notice OnCanceled;
  Notice OnCompleted;
};

// A type's name without "Scene"; the type may be incomplete.
std::string SceneNameIn(std::string_view function);
template <class TScene>
std::string SceneNameOf() {
  return SceneNameIn(__PRETTY_FUNCTION__);
}

// Moves the app from scene to scene behind a cover, and remembers the way. A change that fails
// leads back to the last scene that still loads, in the end to the title.
//
// There is one journey at a time, from its first question to the arrival, and the player's
// character stands still for as long. Whoever wants to go elsewhere meanwhile is refused, except
// when they are sent, and except for a scene that leads on while it loads.
class SceneTransitionManager : public Component {
 public:
  static constexpr const char* TITLE_SCENE = "Title";

  // Starts a scene change and returns at once.
  void GoTo(std::string sceneName, SceneParamPtr param = nullptr, GoToOptions options = {});
  // GoTo<TitleScene>(): a forward declaration of the scene is enough.
  template <class TScene>
  void GoTo(SceneParamPtr param = nullptr, GoToOptions options = {}) {
    GoTo(SceneNameOf<TScene>(), std::move(param), std::move(options));
  }
  // These return false, and start nothing, when there is no such scene to go back to.
  bool GotoPreviousScene();
  bool BackToScene(std::string_view sceneName);
  void Reload();
  // Loads a scene beside those that are there.
  Task<TaskCompletionStatus> AddAsync(std::string sceneName);

  // From a journey's first question to its end.
  bool HasJourney() const { return _journey != nullptr; }
  // Only while the next scene is loading, not during the fades.
  bool IsGoingToScene() const { return !_goingTo.empty(); }
  // From the moment that the cover begins to come, until it is gone.
  bool IsChangingScene() const { return _travelling != nullptr; }
  const SceneHistoryNode* LastOpenedScene() const;
  const SceneHistoryNode* PreviousScene() const;
  bool CanBackScene() const { return PreviousScene() != nullptr; }
  std::string LastLoadedSceneName() const;
  SceneParamPtr LastLoadedSceneParam() const;

  bool LoadingWindowActive() const;
  Task<> WaitWhileLoadingWindowActive();
  // The cover alone, for changes within a scene.
  Task<> ShowBackgroundCanvasAsync(bool isShow);
  Fader* SceneFader() const;
  // In place of the tip that the loading screen has chosen by itself.
  void SetTips(std::int32_t id);
  void SetTipsImage(std::int32_t id);

  // From the cover's coming to its end.
  Subject<> OnSceneChangeStarted;
  Subject<> OnSceneChangeFinished;
  // A new scene's main component has initialised; none when the scene has none.
  Subject<SceneMainBase*> OnSceneMainBaseLoaded;

  struct OrientationChange {
    bool NeedChange = false;
    bool IsForce = false;
  };
  static OrientationChange CheckOrientationChange(const std::string& sceneName,
                                                  const SceneParam* param);
  // Whether the scene is made for an upright screen only, or for one that lies.
  static bool LiesOneWay(const std::string& sceneName, const SceneParam* param);

  // What the scene changes run with. The panels are components with a cover and a progress bar; the
  // exclusive one is for worlds that have a loading screen of their own and may be missing.
  void SetLoadingPanels(ILoadingPanel* standard, ILoadingPanel* exclusive = nullptr);
  // Downloads what an area needs; ends as cancelled when the user declines or it fails.
  using AreaDownload =
      std::function<Task<>(const MasterArea& area, std::string areaName, bool needConfirm)>;
  AreaDownload DownloadAreaAssets;

 private:
  struct Journey;
  struct Outcome {
    bool IsCanceled = false;
    Ref<SceneMainBase> Main;
  };

  bool MayBegin(const Journey& journey) const;
  Task<> TravelAsync(std::shared_ptr<Journey> journey);
  Task<bool> PrepareAsync(Journey& journey);
  void UsePanel(ILoadingPanel* panel);
  Task<> PrepareExclusivePanelAsync(const Journey& journey);
  Task<> WaitForTheWayAsync();
  bool IsLeftCovered() const;
  Task<> ChangeSceneAsync(std::shared_ptr<Journey> journey, PlayerHold standing);
  Task<Ref<SceneMainBase>> LeaveForAsync(std::shared_ptr<Journey> journey, bool isForce);
  Task<Outcome> TryAsync(Task<Ref<SceneMainBase>> transition);
  Task<Ref<SceneMainBase>> TransitionAsync(std::string sceneName, SceneParamPtr param,
                                           CancelToken token);
  Task<> CleanUpCurrentSceneAsync(CancelToken token);
  Task<Ref<SceneMainBase>> InitializeNewSceneAsync(SceneParamPtr param, CancelToken token);
  Task<Outcome> RollBackAsync();
  void UpdateHistory(const std::string& sceneName, const SceneParamPtr& param, bool isCanceled);

  ILoadingPanel* _panel = nullptr;
  ILoadingPanel* _standardPanel = nullptr;
  ILoadingPanel* _exclusivePanel = nullptr;
  std::string _goingTo;
  // The one that counts, from its first question on.
  std::shared_ptr<Journey> _journey;
  // The one behind the cover.
  std::shared_ptr<Journey> _travelling;
  std::vector<SceneHistoryNode> _history;
};

}  // namespace Zorvan
