#pragma once

#include <cstdint>
#include <string>

#include "app/core/SceneMainBase.h"
#include "app/ui/global/IEmoteButton.h"
#include "app/ui/global/RoundControl.h"
#include "engine/core/Task.h"

namespace Zorvan {

class EmotePanel;

// Opens the emotes, and bears a mark while there are some that the user has not seen.
class EmoteButton : public RoundControl, public IEmoteButton {
 public:
  std::string areaName;

  void SetPanel(EmotePanel* panel);

  void Activate(SceneMainBase* sceneBase) override;
  void Deactivate() override;
  Task<> OnClickInternal() override;
  void SetInteractable(bool isInteractable) override;
  void SetCurrentArea(const std::string& name, std::int32_t) override { areaName = name; }
  bool IsOpenEmotePanel() const override;
  void UpdateNotificationState() override;

 protected:
  void OnCreate() override;

 private:
  Ref<EmotePanel> _panel;
};

}  // namespace Zorvan
