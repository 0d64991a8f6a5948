#pragma once

#include <string>

#include "app/core/SceneParam.h"
#include "engine/core/Task.h"

namespace Zorvan {

class SceneTransitionManager;
enum class DeeplinkNavigationAllowable;

enum class NavigatorTargetType { Default = 0, MyRoomPublic = 1, SpawnPoint = 2 };

// Leads where a link or a notification points. The scene and the topmost view say whether that
// happens now, later or never; what has to wait is held until the own room has greeted the user.
class DeeplinkNavigator {
 public:
  enum class RequestTargetType { None = 0, Scene = 1, FriendView = 2, ItemBox = 3 };

  struct Request {
    Zorvan::NavigatorTargetType NavigatorTargetType = NavigatorTargetType::Default;
    DeeplinkNavigator::RequestTargetType RequestTargetType = RequestTargetType::None;
    std::string TargetName;
    SceneParamPtr TargetParams;

    bool IsEmpty() const { return RequestTargetType == RequestTargetType::None; }
    void Set(DeeplinkNavigator::RequestTargetType type, std::string name, SceneParamPtr params);
    void Clear();
  };

  // From then on a navigation lets the scene change that is under way end first.
  static void Follow(SceneTransitionManager& transition);

  // False when it is held or refused; the user is told of neither.
  static Task<bool> TryNavigateAsync(RequestTargetType requestTargetType,
                                     std::string targetName = {},
                                     SceneParamPtr targetParams = nullptr);
  // True when there was a held request and it was carried out.
  static Task<bool> ExecuteOnHoldIfNeedAsync();

  // There is one at most; the last one wins.
  static Request& OnHoldRequest();
  static bool HasOnHoldRequest() { return !OnHoldRequest().IsEmpty(); }
  static bool TryGetOnHoldRequestParams(SceneParamPtr& params);
  static void ClearOnHoldRequest() { OnHoldRequest().Clear(); }
  // Of the user who was signed in; a link is for whoever signs in next.
  static void ForgetNotices();

 private:
  static DeeplinkNavigationAllowable CheckCanChangeScene(RequestTargetType target);
};

}  // namespace Zorvan
