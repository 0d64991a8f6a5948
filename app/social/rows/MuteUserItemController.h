#pragma once

#include "app/social/rows/MuteUserItemData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A row in a performer's list of muted users. Lifting the mute is the list's business.
class MuteUserItemController : public ScrollItemBase<MuteUserItemData> {
 public:
  Stream<MuteUserItemData>& UnmuteClickedObservable() { return _unmuteClickedSubject; }
  void OnUnmuteClick();

 protected:
  void OnCreate() override;
  void OnUpdateItemData(const MuteUserItemData& data) override;
  void OnDestroyed() override;

 private:
  Subject<MuteUserItemData> _unmuteClickedSubject;

  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _characterNameLabel);
  ELEMENT(Text, _registerTimeLabel);
  ELEMENT(Button, _unmuteButton);
};

}  // namespace Zorvan
