/*
 * Collects vertices and triangles for each piece of an avatar part, at a near and a far level,
 * along with the bones they hang on. Piece chooses the mesh that receives them, so one must be
 * chosen before the first shape, while On and Within set the bones and the frame for the shapes
 * that follow. Blob, Hoop and Cord prepare rings for Loft, which goes through Grid, as Cushion
 * does directly; Grid and Sheet write the vertices and take their bones from WeightsAt. Sew runs
 * the description for both levels and passes the result to ToModel.
 */
#include "studio/avatar/kit/Tailor.h"

#include <algorithm>
#include <utility>

namespace Zorvan::Studio::Tailoring {

namespace {

float Squared(float value, float roundness) {
  return Math::Sign(value) * std::pow(std::abs(value), roundness);
}

}  // namespace

float Scatter(float seed) {
  return Math::Repeat(std::sin(seed * 12.99f + 1) * 437.585f, 1);
}

void ThinOutline(Stitches stitches, float share) {
  for (Stitch& stitch : stitches) stitch.Hull *= share;
}

Ring Level(float y, float width, float depth, float z, float shade) {
  return {{0, y, z}, width, depth < 0 ? width : depth, shade};
}

Ring Mix(const Ring& a, const Ring& b, float t) {
  return {Vector3::Lerp(a.At, b.At, t), Math::Lerp(a.Width, b.Width, t),
          Math::Lerp(a.Depth, b.Depth, t), Math::Lerp(a.Shade, b.Shade, t)};
}

Rings Smoothed(const Rings& rings) {
  // The ends stay, and each inner ring gives way to two, a quarter of the way to its neighbours:
  // heights 0, 4, 8 become 0, 3, 5, 8. There must be at least one ring.
  Rings cut{rings.front()};
  for (size_t i = 1; i + 1 < rings.size(); ++i) {
    for (const size_t other : {i - 1, i + 1}) cut.push_back(Mix(rings[i], rings[other], .25f));
  }
  cut.push_back(rings.back());
  return cut;
}

Tailor::Tailor(Colours colours) : Main(colours.Main), Trim(colours.Trim) {
  for (int bone = 0; bone < BoneCount; ++bone) {
    const Joint& joint = Joints()[bone];
    const int right = bone > Foot ? Opposite(bone) : bone;
    const Vector3 arm = BindPose()[bone].Turn * Vector3{bone == right ? 1.f : -1.f, 0, 0};
    const Vector3 onward = right <= Head ? Vector3::Up() : right < UpperLeg ? arm : Vector3::Down();
    const bool isFinger = right >= Thumb && right <= Ring2;
    const float band = isFinger ? .008f : right == Neck || right == Head ? .025f : .045f;
    _bones.push_back({joint.Name, joint.Parent, BindPose()[bone], onward, band, {}});
  }
}

ModelData Tailor::Sew(const Description& description, Colours colours,
                      std::string_view attachPoint) {
  Tailor tailor(colours);
  for (const bool isFar : {false, true}) {
    tailor.IsFar = isFar;
    // The description may leave another chain or frame behind, so each level starts afresh from
    // the hips.
    tailor.On({Hips});
    if (!attachPoint.empty()) tailor.Piece("item");
    description(tailor);
    for (const Panel& panel : tailor._panels) {
      if (panel.Picture) panel.Picture->IsFinished = true;
    }
  }
  return tailor.ToModel(attachPoint);
}

std::string Tailor::Swatch(const Description& description, Colours colours) {
  Tailor tailor(colours);
  description(tailor);
  return tailor.Print().ToPng();
}

void Tailor::Piece(const std::string& name, Fabric fabric, std::vector<std::string> blendShapes) {
  // Name and fabric together identify a piece, so the far level finds the panel of the near one.
  // Blend shapes given for a known piece are ignored. _panel stays valid because a deque does not
  // move its elements when it grows at the end.
  const auto known = std::ranges::find_if(
      _panels, [&](const Panel& panel) { return panel.Name == name && panel.Kind == fabric; });
  _panel = known != _panels.end()
               ? &*known
               : &_panels.emplace_back(
                     Panel{.Name = name, .Kind = fabric, .BlendShapes = std::move(blendShapes)});
}

Decal& Tailor::Print(Vector2 from, Vector2 to, float pixelsPerUnit) {
  if (!_panel->Picture) _panel->Picture = std::make_unique<Decal>(from, to, pixelsPerUnit);
  return *_panel->Picture;
}

Decal& Tailor::Print() {
  return Print({}, {1, 1}, 8);
}

void Tailor::On(std::vector<int> chain, Frame frame) {
  _chain = std::move(chain);
  _frame = frame;
}

void Tailor::Within(Vector3 at, Vector3 degrees, const std::function<void()>& model) {
  const Frame outer = std::exchange(_frame, _frame * Frame{at, Quaternion::FromEuler(degrees)});
  model();
  _frame = outer;
}

int Tailor::FindBone(const std::string& name) const {
  const auto found = std::ranges::find(_bones, name, &RigBone::Name);
  return found == _bones.end() ? -1 : static_cast<int>(found - _bones.begin());
}

std::vector<int> Tailor::Strand(const std::string& name, int parent,
                                const std::vector<Vector3>& points, Spring spring) {
  std::vector<int> chain{parent};
  for (size_t i = 0; i < points.size(); ++i) {
    const bool isTip = i + 1 == points.size();
    const std::string own = name + "_" + (isTip ? "end" : std::to_string(i + 1));
    // Found again by name, so the far level reuses the bones of the near one. Three points for
    // "tail" make tail_1, tail_2 and tail_end, and the answer is the parent, tail_1 and tail_2.
    if (FindBone(own) < 0) {
      const Vector3 onward = isTip ? Vector3{} : _frame.Turn * (points[i + 1] - points[i]);
      // OppositeOf relies on a strand's bones standing one after another. The band reaches .45 of
      // the way to the next point, so with even spacing the bands of neighbouring joints do not
      // overlap. Only the first bone carries the spring, as the root of the strand.
      _bones.push_back({own,
                        chain.back(),
                        {_frame * points[i], _bones[parent].Bind.Turn},
                        onward.Normalized(),
                        onward.Length() * .45f,
                        i == 0 ? std::optional(spring) : std::nullopt});
    }
    if (!isTip) chain.push_back(FindBone(own));
  }
  return chain;
}

// A strand's mirror image is made, whole, when it is first asked for.
int Tailor::OppositeOf(int bone) {
  if (bone < BoneCount) return Opposite(bone);
  RigBone twin = _bones[bone];
  twin.Name += "_L";
  if (const int known = FindBone(twin.Name); known >= 0) return known;
  twin.Parent = OppositeOf(twin.Parent);
  // Making the parent's twin also makes the twins of the bones that follow it, so this one may
  // exist by now.
  if (const int known = FindBone(twin.Name); known >= 0) return known;
  twin.Bind = {Mirrored(twin.Bind.At), Mirrored(twin.Bind.Turn)};
  twin.Onward = Mirrored(twin.Onward);
  _bones.push_back(twin);
  const int index = static_cast<int>(_bones.size()) - 1;
  // The next index is in range even for the last bone, since its twin has just been added behind
  // it.
  if (_bones[bone + 1].Parent == bone) OppositeOf(bone + 1);
  return index;
}

void Tailor::Pair(const std::function<void()>& model) {
  Cut& cut = Current();
  const std::uint32_t first = cut.Vertices.size(), firstIndex = cut.Indices.size();
  model();
  const std::uint32_t count = cut.Vertices.size() - first, endIndex = cut.Indices.size();
  for (std::uint32_t i = 0; i < count; ++i) {
    Stitch twin = cut.Vertices[first + i];
    for (Vector3* vector : {&twin.At, &twin.Normal, &twin.Hull}) vector->X = -vector->X;
    for (Vector3& move : twin.Moves) move.X = -move.X;
    for (auto& bone : twin.Skin.Bones) bone = OppositeOf(bone);
    cut.Vertices.push_back(std::move(twin));
  }
  for (std::uint32_t i = firstIndex; i < endIndex; i += 3) {
    // Mirroring turns a triangle inside out, so two corners are swapped. Adding count leads from a
    // vertex to its twin: with 40 new vertices, each twin is 40 further on.
    for (const int corner : {0, 2, 1}) cut.Indices.push_back(cut.Indices[i + corner] + count);
  }
}

Stitches Tailor::Gather(const std::function<void()>& model) {
  // An index, since the vertices may move while the model adds to them. The model has to end on
  // the piece it began with, because the start applies to that piece alone.
  const size_t first = Current().Vertices.size();
  model();
  return Stitches(Current().Vertices).subspan(first);
}

BoneWeights Tailor::WeightsAt(Vector3 place) const {
  BoneWeights skin{{std::uint16_t(_chain[0])}};
  for (size_t i = 1; i < _chain.size(); ++i) {
    // At the joint itself the step gives .5, so parent and child share equally; one band further
    // on the child has it all. Once the next joint takes any weight, the earlier pair is
    // overwritten, so a vertex follows two bones at the most.
    const RigBone& bone = _bones[_chain[i]];
    const float t =
        Math::SmoothStep(-bone.Band, bone.Band, Vector3::Dot(place - bone.Bind.At, bone.Onward));
    if (t == 0) break;
    skin = {{std::uint16_t(_chain[i]), std::uint16_t(_chain[i - 1])}, {t, 1 - t}};
  }
  return skin;
}

Stitches Tailor::Grid(int rows, int columns, Paint paint,
                      const std::function<Ring(int, float)>& point) {
  auto& [vertices, indices] = Current();
  // Each row has one vertex more than it has columns: the last repeats the place of the first, but
  // with Around at 1. `point` must therefore give the same place for 0 and 1.
  const std::uint32_t base = vertices.size(), stride = columns + 1;
  for (int r = 0; r < rows; ++r) {
    for (int c = 0; c <= columns; ++c) {
      const float around = float(c) / columns;
      const Ring spot = point(r, around);
      const Vector3 at = _frame * spot.At;
      vertices.push_back({.At = at,
                          .Colour = paint,
                          .Shade = spot.Shade,
                          .Around = around,
                          .Skin = WeightsAt(at)});
    }
  }
  const auto at = [&](int r, int c) {
    return vertices[base + std::clamp(r, 0, rows - 1) * stride + (c + columns) % columns].At;
  };
  const auto isPole = [&](int r) { return Vector3::Approximately(at(r, 0), at(r, columns / 2)); };
  for (int r = 0; r < rows; ++r) {
    for (int c = 0; c <= columns; ++c) {
      Vector3 n = Vector3::Cross(at(r, c + 1) - at(r, c - 1), at(r + 1, c) - at(r - 1, c));
      // At a pole the whole row lies in one place and the difference along it is zero, so the
      // normal is summed from the faces all round.
      for (int k = 0; isPole(r) && k < columns; ++k) {
        n += Vector3::Cross(at(r + 1, k + 1) - at(r - 1, k), at(r + 1, k) - at(r - 1, k + 1));
      }
      const std::uint32_t i = base + r * stride + c, below = i + stride;
      vertices[i].Normal = vertices[i].Hull = n.Length() > 1e-12f ? n / n.Length() : Vector3::Up();
      if (r + 1 == rows || c == columns) continue;
      // Beside a pole one triangle of each quad has two corners in one place and is left out. With
      // 4 rows and 6 columns, poles at both ends leave 24 of 36 triangles.
      if (!isPole(r)) indices.insert(indices.end(), {i, i + 1, below});
      if (!isPole(r + 1)) indices.insert(indices.end(), {i + 1, below + 1, below});
    }
  }
  return Stitches(vertices).subspan(base);
}

Stitches Tailor::Loft(Rings rings, Paint paint, const Shape& shape) {
  // The far level skips one round of smoothing and takes about half the sides, an even number and
  // at least 4: 12 become 6, and 10 become 4.
  for (int round = IsFar; round < shape.Smoothing; ++round) rings = Smoothed(rings);
  const int last = static_cast<int>(rings.size()) - 1;
  const int sides = IsFar ? std::max(4, shape.Sides / 4 * 2) : shape.Sides;
  return Grid(last + 1, sides, paint, [&](int r, float around) {
    Ring ring = rings[r];
    const Vector3 path = rings[std::min(r + 1, last)].At - rings[std::max(r - 1, 0)].At;
    const Vector3 along = (shape.Axis == Vector3{} ? path : shape.Axis).Normalized();
    const Vector3 front = shape.Front ? shape.Front(ring.At).Normalized() : Vector3::Forward();
    // With the default axis and front, side is +x, which puts 0 at the back, .25 at +x and .5 at
    // the front. A front parallel to the axis would leave no side direction.
    const Vector3 side = Vector3::Cross(front, along).Normalized();
    ring.At +=
        side * Squared(std::sin(around * Tau), shape.Roundness) * ring.Width -
        Vector3::Cross(along, side) * Squared(std::cos(around * Tau), shape.Roundness) * ring.Depth;
    if (shape.Bend) ring.At = shape.Bend(ring.At, rings[r].At);
    return ring;
  });
}

Stitches Tailor::Blob(Vector3 at, Vector3 radii, Paint paint, int sides, float roundness) {
  const int steps = std::max(3, IsFar ? sides / 3 : sides * 2 / 3);
  Rings rings;
  for (int i = 0; i <= steps; ++i) {
    const float angle = Math::Pi * i / steps;
    // Exactly zero at both ends, so that Grid finds poles there. The sine of a rounded pi is
    // slightly off zero, and a roundness below 1 would enlarge that.
    const float out = i % steps ? Squared(std::sin(angle), roundness) : 0;
    rings.push_back({at + Vector3{0, Squared(std::cos(angle), roundness) * radii.Y, 0},
                     out * radii.X, out * radii.Z});
  }
  return Loft(rings, paint, {.Sides = sides, .Smoothing = 0, .Roundness = roundness});
}

Stitches Tailor::Ball(Vector3 at, float radius, Paint paint, int sides) {
  // Small balls are dropped from the far level, so callers must expect an empty span.
  if (IsFar && radius < .018f) return {};
  return Blob(at, Vector3::One() * radius, paint, sides);
}

Stitches Tailor::Hoop(Vector3 at, Vector3 a, Vector3 b, Vector2 radii, Paint paint, float turns) {
  const int steps = IsFar ? 6 : 16;
  Rings rings;
  // A whole turn overlaps itself, or a gap would show where its ends meet.
  for (int i = 0; i <= steps + (turns == 1); ++i) {
    const float angle = Tau * turns * i / steps;
    rings.push_back({at + a * std::cos(angle) + b * std::sin(angle), radii.X, radii.Y});
  }
  // The front is the normal of the ellipse's plane, so radii.X lies in that plane and radii.Y
  // across it.
  return Loft(rings, paint,
              {6, 0, {}, 1, [&](Vector3) { return Vector3::Cross(a.Normalized(), b); }});
}

Stitches Tailor::Cord(const std::vector<Vector3>& points, float radius, Paint paint) {
  if (IsFar && radius < .005f) return {};
  // Needs at least two points. The rings of no width, half a radius beyond the ends, become poles
  // and close the tube.
  Rings rings{{points.front() - (points[1] - points[0]).Normalized() * radius * .5f, 0}};
  for (const Vector3 point : points) rings.push_back({point, radius});
  rings.push_back(
      {points.back() + (points.back() - points.end()[-2]).Normalized() * radius * .5f, 0});
  const Stitches cord = Loft(rings, paint, {6, 0, {}, 1, [](Vector3) {
                                              return Vector3{.61f, .13f, .78f};
                                            }});
  // A radius of .008 keeps half of the outline's width, and .014 all of it.
  ThinOutline(cord, Math::InverseLerp(.002f, .014f, radius));
  return cord;
}

Stitches Tailor::Cushion(const Path& outline, float thickness, Paint paint) {
  const int count = static_cast<int>(outline.size());
  Vector2 middle;
  float area = 0;
  for (int i = 0; i < count; ++i) {
    const Vector2 a = outline[i], b = outline[(i + 1) % count];
    middle += a / count;
    // Only the sign is used. It is positive for a counterclockwise outline, whose corners are then
    // taken in reverse, so that both windings give faces turned the same way.
    area += a.X * b.Y - a.Y * b.X;
  }
  const Path profile =
      IsFar ? Path{{0, 1}, {1, 0}, {0, -1}} : Path{{0, 1}, {.8, .75}, {1, 0}, {.8, -.75}, {0, -1}};
  const int columns = IsFar && count > 12 ? count / 2 : count;
  return Grid(profile.size(), columns, paint, [&](int r, float around) {
    // With 16 corners and 8 far columns, every second corner is used. The remainder brings the
    // seam back to corner 0.
    const int corner = Math::RoundToInt((area < 0 ? around : 1 - around) * count) % count;
    const Vector2 p = Vector2::Lerp(middle, outline[corner], profile[r].X);
    return Ring{{p.X, p.Y, profile[r].Y * thickness}};
  });
}

Stitches Tailor::Sheet(int columns, int rows, const std::function<Stitch(Vector2)>& stitch) {
  auto& [vertices, indices] = Current();
  const std::uint32_t base = vertices.size();
  for (int r = 0; r <= rows; ++r) {
    for (int c = 0; c <= columns; ++c) {
      // Both counts must be at least 1; two columns give the places -1, 0 and 1.
      Stitch made = stitch({2.f * c / columns - 1, 2.f * r / rows - 1});
      made.At = _frame * made.At;
      made.Normal = _frame.Turn * made.Normal;
      made.Skin = WeightsAt(made.At);
      const std::uint32_t i = vertices.size(), above = i + columns + 1;
      vertices.push_back(std::move(made));
      if (r < rows && c < columns) {
        indices.insert(indices.end(), {i, i + 1, above, i + 1, above + 1, above});
      }
    }
  }
  return Stitches(vertices).subspan(base);
}

}  // namespace Zorvan::Studio::Tailoring
