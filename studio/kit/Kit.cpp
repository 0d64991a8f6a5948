/*
 * Turns shapes given in a local frame into patches of points in the model's space. A nested state
 * of frame, finish, reach, sway and part is changed through scopes, which put the former state
 * back when they end. The shapes here pass through `Grid`, which reads that state for the points
 * it makes and adds a collider, a visible patch, both or neither.
 */
#include "studio/kit/Kit.h"

#include <algorithm>
#include <numbers>
#include <utility>

namespace Zorvan::Studio {

constexpr float SlimRadius = .35f;

float Sin(float degrees) {
  return static_cast<float>(std::sin(degrees * std::numbers::pi / 180));
}

float Cos(float degrees) {
  return Sin(degrees + 90);
}

Vector3 Toward(float yaw, float distance) {
  return {Sin(yaw) * distance, 0, Cos(yaw) * distance};
}

float YawAlong(Vector3 left, Vector3 right) {
  return std::atan2(right.Z - left.Z, left.X - right.X) * 180 / std::numbers::pi_v<float>;
}

bool Kit::SlimPost::Holds(const Patch& patch) const {
  // Roots and the ornaments of a pole stand out a little; higher up a palm may lean as it likes.
  const float reach = Radius * 1.5f + .05f, high = Foot.Y + 2.2f;
  const auto isHigh = [&](const Point& point) { return point.Position.Y > high; };
  // A patch wholly above `high` does not count as the trunk, so at least one point must be low,
  // and each low point must lie within reach of the axis.
  return !std::ranges::all_of(patch.Points, isHigh) &&
         std::ranges::all_of(patch.Points, [&](const Point& point) {
           return isHigh(point) || (point.Position - Foot).WithY(0).Length() < reach;
         });
}

Kit::Kit(Dice roll) : Roll(roll), Nodes(1) {
  IndexOf({.Draw = [](Brush& brush) { brush.Ground(0xffffff); }});
}

template <class Change>
Kit::Scope Kit::With(Change change) {
  const State outer = _state;
  change();
  return {*this, outer};
}

Kit::Scope Kit::At(Vector3 position, float yaw, float pitch, float roll) {
  return With([&] {
    Pose& frame = _state.Frame;
    // The position goes through the frame before the rotation changes, so it is measured along the
    // outer axes.
    frame.Position = frame.Apply(position);
    frame.Rotation = frame.Rotation * Quaternion::FromEuler({pitch, yaw, roll});
  });
}

Kit::Scope Kit::Scaled(float scale) {
  return With([&] { _state.Frame.Scale *= scale; });
}

Kit::Scope Kit::Seeded(std::string_view seed) {
  const Dice outer = std::exchange(Roll, Dice(seed));
  return {*this, _state, &outer};
}

Kit::Scope Kit::CutTo(float step) {
  return With([&] { _state.Step = step; });
}

Kit::Scope Kit::Of(Finish finish) {
  return With([&] { _state.Finish = finish; });
}

Kit::Scope Kit::Shown(Reach reach) {
  return With([&] {
    // The backdrop has one level, and what is narrowed to both is in neither.
    if (_state.Reach == Reach::Always) {
      _state.Reach = reach;
    } else if (reach != _state.Reach && (reach == Reach::Near || _state.Reach == Reach::Near)) {
      // Near inside far is such a case. Solid shapes still get their collider, as `Grid` adds it
      // before it asks whether they are seen.
      _state.IsSeen = false;
    }
  });
}

Kit::Scope Kit::Swaying(float amount) {
  return With([&] { _state.Sway = amount; });
}

Kit::Scope Kit::Solid() {
  return With([&] { _state.IsSolid = true; });
}

Kit::Scope Kit::Unseen() {
  return With([&] {
    _state.IsSolid = true;
    _state.IsSeen = false;
  });
}

Kit::Scope Kit::Part(std::string name) {
  // A parent goes into the list before its children, so its index is lower; the model's maker
  // relies on this when it looks up parent nodes.
  Nodes.push_back({std::move(name), _state.Frame, _state.Part});
  return With([&] { _state.Part = static_cast<int>(Nodes.size()) - 1; });
}

std::string Kit::NextName(const std::string& kind) const {
  const auto others = std::ranges::count_if(
      Nodes, [&](const Node& node) { return node.Name.starts_with(kind + "_"); });
  return kind + "_" + std::to_string(others + 1);
}

void Kit::Mark(const std::string& kind, Vector3 position, float yaw) {
  const auto there = At(position, yaw);
  const auto marker = Part(NextName(kind));
}

void Kit::Block(Vector3 foot, Vector3 size) {
  const auto unseen = Unseen();
  Box(foot, size, {});
}

void Kit::Post(Vector3 foot, float radius, float height) {
  if (radius * Here().Scale < SlimRadius) {
    SlimPosts.push_back({Here().Apply(foot), radius * Here().Scale});
  }
  const auto unseen = Unseen();
  Drum(foot, radius, height, {}, radius < .5f ? 6 : 16);
}

void Kit::Lamp(Vector3 position, Paint colour, float power, float range) {
  const Color linear = colour.Tint * colour.Tint;
  Lamps.push_back({Here().Apply(position), Vector3{linear.R, linear.G, linear.B} * power, range});
}

std::span<Point> Kit::Grid(int columns, int rows, Paint paint, const Picture& picture,
                           const std::function<Sample(int, int)>& at) {
  Patch patch{columns, rows, {}, 0, _state.Part, _state.Finish, _state.Reach};
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const Sample sample = at(column, row);
      const Vector3 normal = sample.Normal / (sample.Normal.Length() + 1e-20f);
      // Without a picture a point takes the middle of the plain white one, while the screen finish
      // and those ordered after it keep the full 0 to 1.
      const Vector2 uv{1.f * column / columns, 1.f * row / rows};
      patch.Points.push_back(
          {Here().Apply(sample.Position), Here().Rotation.Rotate(normal),
           picture.Draw || _state.Finish >= Finish::Screen ? uv : Vector2{.5f, .5f}, paint.Tint,
           paint.Glow, _state.Sway});
    }
  }
  if (_state.IsSolid && _state.Reach != Reach::Backdrop) {
    Colliders.push_back(patch.Thinned({.Distance = .01f, .Shade = 1}));
  }
  if (!_state.IsSeen) return {};
  patch.Picture = IndexOf(picture);
  return Patches.emplace_back(std::move(patch)).Points;
}

int Kit::IndexOf(const Picture& picture) {
  // Pictures are told apart by name alone: a second one with a known name gets the first one's
  // index. Shapes given no picture thus find the white one that the constructor put at 0.
  const auto [entry, isNew] = _pictureIndices.try_emplace(picture.Name, Pictures.size());
  if (isNew) Pictures.push_back(picture);
  return entry->second;
}

int Kit::CutsOf(float length) const {
  if (_state.Reach == Reach::Backdrop) return 1;
  // A length of 4 at scale 1 with the default step of 1.5 gives 2.67, so 3 cuts; a short length
  // still gets one.
  return std::max(1, static_cast<int>(std::lround(length * Here().Scale / _state.Step)));
}

}  // namespace Zorvan::Studio
