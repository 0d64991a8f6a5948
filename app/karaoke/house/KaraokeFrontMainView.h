#pragma once

#include <functional>

#include "app/ui/panels/UISlideAnimation.h"
#include "app/ui/views/SceneViewBase.h"
#include "engine/ui/Button.h"

namespace Zorvan {

class KaraokeFrontInteract;
class KaraokeRoomList;
class NPCHeadFukidashi;
struct KaraokeRoomGetInfoResponse;

// The lobby's view: a help button, and the list of rooms while the user talks to the front desk.
class KaraokeFrontMainView : public SceneViewBase {
 public:
  struct Params {
    // When the list has closed.
    std::function<void()> CloseAction;
  };

  // Either may be none.
  void SetNpcComponent(Ref<NPCHeadFukidashi> fukidashi, Ref<KaraokeFrontInteract> desk);
  // Ends when the list has come in.
  Task<> OpenFrontViewAsync(KaraokeRoomGetInfoResponse rooms);
  bool IsListOpen() const { return static_cast<bool>(_karaokeRoomList); }
  Task<> BackButtonActionAsync();

  void Format() override;

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  static void ClickHelp();
  // It slides out of the list's way.
  Task<> ShowHelpButtonAsync(bool isShown);
  void OnBackKey() { BackButtonActionAsync().Forget(); }
  // The list goes, and the world looks as it did before.
  void LeaveDesk();

  std::function<void()> _closeAction;
  ELEMENT(Button, _helpButton);
  Ref<UISlideAnimation> _helpSlide;
  Ref<KaraokeRoomList> _karaokeRoomList;
  Ref<NPCHeadFukidashi> _fukidashiComponent;
  Ref<KaraokeFrontInteract> _karaokeFrontInteractComponent;
  bool _isClosing = false;
};

}  // namespace Zorvan
