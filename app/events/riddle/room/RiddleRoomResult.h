#pragma once

#include "app/core/input/PlayerHold.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Base of the panels at the end of a riddle room. They are hidden until they are shown, and stay
// until the room is left.
class RiddleRoomResult : public Component {
 public:
  // The room darkens, then the panel comes.
  Task<> ShowAsync();

 protected:
  void OnCreate() override;
  void Prepare(const MasterRiddleRoomEvent& event, const String& message);
  virtual double ShadeSeconds() const = 0;
  virtual void Confirm(const MasterRiddleRoomEvent& event) = 0;

  ELEMENT(Image, _shield);
  ELEMENT(SceneObject, _panel);
  ELEMENT(RawImage, _host);
  ELEMENT(Text, _message);
  ELEMENT(Button, _confirmBtn);

 private:
  Box<MasterRiddleRoomEvent> _data;
  // The room goes on behind the panel.
  PlayerHold _standing;
};

}  // namespace Zorvan
