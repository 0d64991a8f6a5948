#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "app/core/scene/GlobalUISetting.h"
#include "app/events/expo/tutorial/UIHighlightController.h"
#include "app/masterdata/tables/ExpoTables.h"
#include "app/ui/MainServices.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class ExpoTutorialDoctorNPCController;
class ExpoTutorialScene;
class NPCController;

// What the phases of the guided tour are made of. Each step ends when the visitor can go on.
class ExpoTutorialPhaseRunnerContext : private MainServices {
 public:
  explicit ExpoTutorialPhaseRunnerContext(ExpoTutorialScene& expoTutorialScene);

  Zorvan::ExpoTutorialScene& ExpoTutorialScene;
  // These are none where the place has none; the tour goes on without.
  Ref<ExpoTutorialDoctorNPCController> DoctorNPCController;
  Ref<NPCController> TutorialStamp;

  static constexpr ControlType LeftControlUIOnly = ControlType::HUD | ControlType::NameSwitcher |
                                                   ControlType::FPPCamera | ControlType::Landscape;
  // All but the chat.
  static constexpr ControlType AllUIControl =
      LeftControlUIOnly | ControlType::Menu | ControlType::Motion | ControlType::Microphone |
      ControlType::Camera | ControlType::LiverGift | ControlType::Live | ControlType::TextEmote;

  // The server keeps it, for the stamp that the tour brings out.
  Task<> SetTutorialStampVisibleAsync(bool isVisible, CancelToken token);

  Task<> LookAtTarget(SceneObject* target, CancelToken token);
  Task<> DeactivateCameraAsync(CancelToken token);
  // They have it before them when the camera comes back.
  void TurnVisitorTo(const SceneObject& target);

  // The binder is given to whoever has none, and announced.
  Task<> ShowGetBinderItemAsync(CancelToken token);

  // A caption if the first text is one, else a conversation. As an overlay they lie above whatever
  // other view is open.
  Task<> DisplayTutorialTextsAsync(std::vector<MasterExpoTutorialText> tutorialTexts,
                                   bool isOverlay, CancelToken token);
  // Until the visitor has closed it.
  Task<> ShowWindowTextAsync(std::vector<MasterExpoTutorialText> tutorialTexts, bool isOverlay,
                             CancelToken token);
  // It stays, and shows later texts in the place of the first one.
  Task<> ShowTelopTextAsync(MasterExpoTutorialText telopText, bool isOverlay, CancelToken token);
  Task<> HideTelopTextAsync(CancelToken token);

  // Until nothing lies over the world any more.
  Task<> WaitForFocusAsync(CancelToken token);

  // Lights up what is to be pressed next, which may change with what the visitor does meanwhile.
  struct Hint {
    UIHighlightType Type = UIHighlightType::Round;
    Ref<SceneObject> Target;

    bool operator==(const Hint&) const = default;
  };
  Task<> GuideAsync(std::function<Hint()> next, std::function<bool()> isDone, CancelToken token);

 private:
  Ref<NPCController> FindTutorialStamp() const;

  std::shared_ptr<ObservableValue<MasterExpoTutorialText>> _tutorialTelopTextSource;
  bool _isOverlayTelop = false;
};

}  // namespace Zorvan
