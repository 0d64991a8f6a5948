#pragma once

#include "app/karaoke/rooms/ReservationInfo.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Comes in for a while when somebody's turn begins: who sings, and what. Its button leads to the
// words.
class KaraokeSongSwitchPanel : public UIPanel {
 public:
  void Setup(const ReservationInfo& reservation);
  Stream<Unit>& OnSongSwitchUIClick() { return _onClick; }

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override;

 private:
  ELEMENT(UISlideAnimation, _slideAnimation);
  ELEMENT(SceneObject, _bgSelf);
  ELEMENT(SceneObject, _bgOthers);
  ELEMENT(Text, _headingText);
  ELEMENT(Text, _songInfo);
  ELEMENT(Text, _userName);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Button, _button);
  Subject<> _onClick;
  // Names and icons are found out while the panel is there.
  SubscriptionBag _disposable;
};

}  // namespace Zorvan
