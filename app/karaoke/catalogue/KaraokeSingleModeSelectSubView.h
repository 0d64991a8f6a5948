#pragma once

#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"

namespace Zorvan {

// The first page in the room for one: sing, or listen to a recording.
class KaraokeSingleModeSelectSubView : public KaraokeUIAnimationSubViewBase {
 public:
  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::SingleModeSelectTop;
  }

 protected:
  void OnCreate() override;

 private:
  ELEMENT(SceneObject, _modeList);
};

}  // namespace Zorvan
