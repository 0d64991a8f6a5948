#pragma once

#include <limits>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// Who double-clicks means what took the first press. So a second press at once, at the same place,
// is stray when something else has come there since: a dialog or a list that has opened, the next
// tab, the row around a button that bounces, or what lay behind a sheet that has closed. It does
// nothing, and a third one is meant again. Where nothing has changed the second is meant too, as
// for quick taps on a plus, or for a small control that the first has just missed. But none takes
// back what the first did: a Toggle, or a button that TakesBack, rests until nobody has pressed it
// for a moment.
class SecondPress {
 public:
  // Asked of each press of a finger, which is then the first one for the next.
  bool IsStray(const PointerEvent& press);
  // A drag is no first press.
  void Forget() { _time = Never; }
  // Whether what takes a press would take it back with the next one.
  static bool WouldTakeBack(const SceneObject& taker);
  // Whether one now may belong to a double click that began at that time.
  static bool IsSoonAfter(double time);

 private:
  static constexpr double Never = -std::numeric_limits<double>::infinity();

  bool IsApart(const PointerEvent& press) const;
  bool IsTakenBack(const PointerEvent& press) const;
  bool HasClosed(const PointerEvent& press) const;
  bool IsUnchanged(const PointerEvent& press) const;
  bool IsLetThrough(const PointerEvent& press) const;
  bool IsReplaced(const PointerEvent& press) const;
  bool HasOpened(const PointerEvent& press) const;
  void Remember(const PointerEvent& press);

  // Of the first press.
  Vector2 _place;
  double _time = Never;
  // What took it, which may have been destroyed since.
  Ref<SceneObject> _taker;
  bool _hadTaker = false;
  bool _wasStray = false;
  // The form that it was on. Where nothing took it, also those behind.
  std::vector<Ref<SceneObject>> _forms;
};

}  // namespace Zorvan
