#pragma once

#include <optional>

#include "app/ui/global/RoundControl.h"
#include "engine/core/Stream.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class IVoiceSessionManager;
enum class RecorderState : std::int32_t;

// The switch of the microphone. It also follows what others do to it, a moderator for example.
class LiveMicrophone : public RoundControl {
 public:
  // 0 outside the city's areas.
  std::int32_t AreaId = 0;

  static IVoiceSessionManager& Voice();
  bool IsOn() const { return _isOn; }
  // Presses while it is not interactable.
  Stream<Unit>& OnInactiveClicked() { return _inactiveClicked; }

  void SetInteractable(bool isInteractable) override;
  bool IsInteractable() const override;
  void Activate(SceneMainBase* sceneBase) override;
  void SetCurrentArea(const std::string& name, std::int32_t id) override { AreaId = id; }
  Task<> OnClickInternal() override;

 protected:
  void OnCreate() override;
  void OnEnabled() override { Show(); }

 private:
  void OnRecorderState(RecorderState state);
  void Switch(bool isOn);
  void Show();
  void TrackAreaTalk(RecorderState state);

  Subject<> _inactiveClicked;
  std::optional<DateTime> _unmuteInUtcTime;
  bool _isOn = false;
  bool _interactable = true;
};

}  // namespace Zorvan
