#pragma once

#include "app/karaoke/sing/GuideMelodyModel.h"
#include "app/karaoke/singview/GuideMelodyBars.h"
#include "engine/assets/Element.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A song's melody with what is sung to it, as its model has it.
class GuideMelodyView : public Component {
 public:
  void Init(GuideMelodyModel& model);
  // From now on it follows this one alone.
  void SetModel(GuideMelodyModel& model);
  // Songs that are not scored show a notice in its place.
  void SetActiveBar(bool active);
  void OnFinishKaraokePlayer() { ClearNotes(); }
  void ClearNotes();

  const GuideMelodyBars& Bars() const { return *_bars; }

 private:
  void OnDraw(const GuideMelodyModel& model);

  SubscriptionBag _drawing;

  ELEMENT(SceneObject, _bar);
  ELEMENT(GuideMelodyBars, _bars);
  ELEMENT(SceneObject, _rankingOnlyTextObject);
  ELEMENT(Text, _rankingOnlyText);
};

}  // namespace Zorvan
