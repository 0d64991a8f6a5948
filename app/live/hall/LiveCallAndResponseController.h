#pragma once

#include <vector>

#include "app/masterdata/tables/LiveTables.h"
#include "app/ui/pictures/PictureSource.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace Zorvan {

class LiveEventScheduleController;

// In some passages of a show the audience answers the performer: a button calls for it, and whoever
// taps that cheers, says so in the chat and sees the answer. Which call it is depends on the
// programme that plays.
class LiveCallAndResponseController : public Component {
 public:
  static constexpr double SHAKE_DURATION = 100;
  static constexpr float SHAKE_STRENGTH = 10;
  static constexpr double SHAKE_VIBRATO = 4;

  Task<> InitializeAsync(Ref<LiveEventScheduleController> schedule,
                         ObservableValue<bool>& enableLiveEmote);

 protected:
  void OnCreate() override;

 private:
  Task<> InitialCacheAsync();
  void OnCallChanged(bool isOn);
  Task<> ShowCallAsync(CancelToken token);
  Task<> PushCallAndResponseAsync();
  Task<> ShowResponseAsync(CancelToken token);
  void FindCurrentCall();
  void Shake(Graphic* graphic);
  std::int32_t GetEmoteId() const;
  void Cheer() const;
  void SendChat() const;

  Ref<LiveEventScheduleController> _schedule;
  // Of the programme that played last when a call came.
  const MasterCallAndResponse* _call = nullptr;
  // All that the show will need, so that nobody waits for it.
  std::vector<PictureSource::Loaded> _sprites;
  CancelSource _latest;
  Tween _shake;
  bool _isAnswered = true;

  ELEMENT(SceneObject, _callGroup);
  ELEMENT(Button, _callButton);
  ELEMENT(Image, _callImage);
  ELEMENT(Image, _callTextImage);
  ELEMENT(SceneObject, _responseGroup);
  ELEMENT(Image, _responseImage);
  ELEMENT(Image, _responseTextImage);
};

}  // namespace Zorvan
