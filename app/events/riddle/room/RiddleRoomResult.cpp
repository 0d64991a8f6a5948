/*
 * Runs the common course of the result panels: Prepare fills and hides the panel, ShowAsync fades
 * the shade in and then reveals it, and the button passes the prepared event to the subclass's
 * Confirm.
 */
#include "app/events/riddle/room/RiddleRoomResult.h"

#include "app/ui/gestures/YesKey.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tween.h"

namespace Zorvan {

void RiddleRoomResult::OnCreate() {
  PictureSlot::Show(_host, PictureSource::Asset("riddle/hoo"));
  _confirmBtn->AddClickWithAnimation(
      [this] {
        if (_data) Confirm(*_data);
      },
      Se::Ok);
  Owner()->Add<YesKey>();
}

void RiddleRoomResult::Prepare(const MasterRiddleRoomEvent& event, const String& message) {
  _data = event;
  _message->SetText(message.Str());
  SetActive(false);
}

Task<> RiddleRoomResult::ShowAsync() {
  const auto darken = [this](float way) { _shield->SetTint(Color(1, 1, 1, way)); };
  _standing = PlayerHold::Take();
  _panel->SetActive(false);
  // Cleared before the object becomes active, so the shade does not appear at an earlier strength.
  darken(0);
  SetActive(true);
  co_await Animate(this, ShadeSeconds(), darken, {.Ease = Ease::Linear}).Wait(LifeToken());
  _panel->SetActive(true);
}

}  // namespace Zorvan
