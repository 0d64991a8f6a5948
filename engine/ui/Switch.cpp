/*
 * Draws a toggle as a track and a knob, both driven by one number, _way, from 0 for off to 1 for
 * on. BuildParts creates them and places the knob directly; later changes reach ShowValue, which
 * runs a tween that calls PlaceKnob.
 */
#include "engine/ui/Switch.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr Vector2 TrackSize{120, 68};
constexpr float KnobSize = 56;
constexpr double Seconds = 0.15;
constexpr Color OffColor = Color::Rgb(0xc9c8d8);

}  // namespace

void Switch::BuildParts() {
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({TrackSize.X + 12, 96});
  if (!Get<Graphic>()) Owner()->Add<Graphic>();
  if (_track) return;

  _track = CreateUi("Track", Owner())->Add<Image>();
  _track->Rect()->SetSize(TrackSize);
  _track->SetCorners(TrackSize.Y / 2);
  _knob = CreateUi("Knob", _track->Owner())->Add<Image>();
  _knob->Rect()->SetSize({KnobSize, KnobSize});
  _knob->SetCorners(KnobSize / 2);
  _knob->SetShadow({Theme::Current().Shadow, 8, {0, -3}});
  SetTargetGraphic(_track);
  // Catches up with a value set before the parts existed, when ShowValue had nothing to show.
  PlaceKnob(IsOn() ? 1 : 0);
}

// It slides only under the user's finger.
void Switch::ShowValue() {
  if (!_track) return;
  _slide.Stop();
  const double seconds = State() == SelectionState::Normal ? 0 : Seconds;
  // Starts at _way, so a switch flipped in mid-slide turns round where it is.
  _slide = Animate(this, _way, IsOn() ? 1.f : 0.f, seconds, [this](float way) { PlaceKnob(way); },
                   {.Clock = TimeKind::Unscaled});
}

void Switch::PlaceKnob(float way) {
  _way = way;
  // The knob travels 120 - 68 = 52, from -26 to 26 around the middle, which leaves a gap of 6 at
  // the track's ends.
  _knob->Rect()->SetAnchoredPosition({(way - 0.5f) * (TrackSize.X - TrackSize.Y), 0});
  const Color on = Theme::Current().Accent;
  _track->SetColor({std::lerp(OffColor.R, on.R, way), std::lerp(OffColor.G, on.G, way),
                    std::lerp(OffColor.B, on.B, way), 1});
}

}  // namespace Zorvan
