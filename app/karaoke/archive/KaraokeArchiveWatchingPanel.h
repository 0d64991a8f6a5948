#pragma once

#include "app/karaoke/archive/StartArchiveInfo.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Stands beside the room while a recorded performance plays: who sings what, and how to like and
// support them.
class KaraokeArchiveWatchingPanel : public UIPanel {
 public:
  // It moves aside while this one, at the right edge too, shows.
  void KeepBeside(RectTransform& neighbour) { _neighbour = &neighbour; }
  void Setup(StartArchiveInfo archiveInfo);
  void Show() { ShowWhenAwayAsync().Forget(); }
  void Hide();

 protected:
  void OnCreate() override;
  void OnLateFrame() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;
  Task<> ButtonSelectHideInternalAsync(CancelToken token) override;

 private:
  // Who comes back to the room finds another one playing, while the panel of the last still goes.
  Task<> ShowWhenAwayAsync();
  void ShowLike(bool isLiked);
  Task<> LikeAsync();
  Task<> SupportAsync();
  Task<> OfferShopAsync();

  ELEMENT(UISlideAnimation, _slideAnimation);
  ELEMENT(Text, _headingText);
  ELEMENT(Text, _songInfo);
  ELEMENT(Text, _userName);
  ELEMENT(RawImage, _userIcon);
  ELEMENT(Button, _likeButton);
  ELEMENT(SceneObject, _likedMark);
  ELEMENT(SceneObject, _notLikedMark);
  ELEMENT(Text, _likeText);
  ELEMENT(Button, _supportButton);
  ELEMENT(Text, _supportText);
  Ref<RectTransform> _neighbour;
  bool _isWanted = false, _isLiked = false, _isLiking = false;
  StartArchiveInfo _archiveInfo;
};

}  // namespace Zorvan
