#pragma once

#include <string>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class SceneMainBase;

// A button or panel that all scenes share; each scene's setting says whether it shows.
class GlobalControlBase : public Component {
 public:
  // What it is built from where no template bears the name of its class, below "GlobalUI/".
  static constexpr const char* DefaultTemplateKey = nullptr;

  // The scene wants the control, or doesn't.
  virtual void Activate(SceneMainBase* sceneBase) { SetActive(true); }
  virtual void Deactivate() { SetActive(false); }
  virtual Task<> OnClickInternal() { co_return; }

  // It steps aside for a while, as for the camera, and comes back.
  virtual void SetDisplayed(SceneMainBase* sceneBase, bool isDisplayed) { SetActive(isDisplayed); }
  // By default these are about its first button.
  virtual void SetInteractable(bool isInteractable);
  virtual bool IsInteractable() const;
  // Where the user is, after every scene change; the id is 0 outside the city's areas.
  virtual void SetCurrentArea(const std::string& name, std::int32_t id) {}
};

}  // namespace Zorvan
