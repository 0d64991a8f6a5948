#pragma once

#include "app/karaoke/rooms/ReservationInfo.h"
#include "app/karaoke/sing/KaraokeResultData.h"
#include "app/karaoke/singview/KaraokeScoreView.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The page of a room's screen after a song that was scored.
class KaraokeDisplayResultView : public Component {
 public:
  void SetResultInfo(const ReservationInfo& reservation);
  // Ends when the score has counted up.
  Task<> ShowAsync(float score, const KaraokeResultData& result);

 private:
  // Follow the singer, whose name may come later.
  SubscriptionBag _singer;

  ELEMENT(Text, _songInfo);
  ELEMENT(KaraokeScoreView, _largeScoreView);
  ELEMENT(SceneObject, _highScoreMessageParent);
  ELEMENT(Text, _rankInfoText);
  ELEMENT(SceneObject, _scoreErrorView);
  ELEMENT(Text, _scoreErrorText);
  ELEMENT(Text, _nextUserNameLbl);
  ELEMENT(RawImage, _nextUserIcon);
};

}  // namespace Zorvan
