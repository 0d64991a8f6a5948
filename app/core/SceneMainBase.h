#pragma once

#include <optional>

#include "app/core/SceneParam.h"
#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct GlobalUISetting;

enum class DeeplinkNavigationAllowable { Allow = 0, Reject = 1, OnHold = 2 };

// The main component of every scene. Its operations run in the order in which they stand here; one
// that fails makes the scene change fail.
class SceneMainBase : public Component {
 public:
  virtual Task<> InitializeAsync(SceneParamPtr param, CancelToken token);
  virtual void OnInitialized() {}
  // The cover is away and the user sees the scene.
  virtual void StartScene() {}
  // Tidies up before the next scene comes.
  virtual Task<> FormatAsync(CancelToken token);
  // After this, a scene that is an ILiveServiceSubscriber leaves its session.
  virtual void OnFormatted() {}

  // None hides the global UI.
  virtual std::optional<GlobalUISetting> GetGlobalUISetting() = 0;
  // Whether a deep link may lead away from this scene.
  virtual DeeplinkNavigationAllowable RequestChangeSceneByDeeplink() {
    return DeeplinkNavigationAllowable::Allow;
  }
};

// Views with this base class open and close without the shield that covers other changes.
struct EmptyTransitionView {
  virtual ~EmptyTransitionView() = default;
};

}  // namespace Zorvan
