#pragma once

#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"

namespace Zorvan {

// The first page: what to sing for.
class KaraokeModeSelectSubView : public KaraokeUIAnimationSubViewBase {
 public:
  KaraokeContentSubViewType ContentViewType() const override {
    return KaraokeContentSubViewType::ModeSelectTop;
  }

 protected:
  void OnCreate() override;

 private:
  // With a search that begins anew.
  void OpenSearch(KaraokeContentSubViewType page);

  ELEMENT(SceneObject, _modeList);
};

}  // namespace Zorvan
