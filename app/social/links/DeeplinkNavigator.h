#pragma once

#include <string>

#include "app/core/SceneParam.h"
#include "engine/core/Task.h"

namespace Zorvan {

class SceneTransitionManager;
enum class DeeplinkNavigationAllowable;

enum class NavigatorTargetType { Default = 0, MyRoomPublic = 1, SpawnPoint = 2 };

// Leads where a link or a notice points. What comes of it depends on what the user is at:
//                                                     a place   friend list   item box
//   the title                                         held      held          held
//   a show, a tutorial, furnishing                    dropped   held          held
//   the avatar editor                                 goes      held          held
//   a shop                                            dropped   waits         goes
//   the friend list                                   dropped   goes          goes
//   a journey, a question, tips, the greeting at home waits     waits         waits
//   a close look at a thing, another notice           goes      waits         waits
//   anything else                                     goes      goes          goes
// What goes closes the dialogs first and, but for the item box, the top screen; a friend list that
// is open stays, in any place, and turns to what the notice is about. What waits is judged anew
// when its turn comes. What is held goes once the user has been greeted at home, a notice also when
// they reach another place that allows it. A notice ends when its user signs out.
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

  // From then on a held notice goes when a place is reached that allows it.
  static void Follow(SceneTransitionManager& transition);

  // False when it is held or dropped; the user is told of neither.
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
  // Holds it where the place says so.
  static bool IsAllowed(const Request& request);
  static DeeplinkNavigationAllowable CheckCanChangeScene(RequestTargetType target);
};

}  // namespace Zorvan
