/*
 * Builds fish of length 1 from a FishShape: a tube for the body, thin sheets for the fins and
 * tail, and a skin picture painted through SkinBrush. Fins, eyes and skin all measure by the same
 * place between nose and tail root, so they stay in line when a shape changes. SwimmingFish lays
 * out bones, makes the model, spreads the body over the bones with SkinAlong and then adds clips
 * with AddSwimming, in that order. StiffFish and SmallFish stop once the model is made.
 */
#include "studio/aquarium/FishKit.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "studio/kit/ModelMaker.h"
#include "studio/kit/Tracks.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {

namespace {

constexpr float SkinSize = SkinBrush::Cells * 100;
constexpr float Nose = .5f, TailRoot = -.3f, TailEnd = -.5f;
// Where the spine bends.
constexpr float Joints[] = {.12f, -.12f, -.3f};
// The order matters: SwimmingFish gives SkinAlong these bones by number, 0 for the front to 3 for
// the tail, and TailBeat matches its bends to them by index.
constexpr const char* Spine[] = {"front", "middle", "rear", "tail"};

float ZAt(float place) {
  return Math::LerpUnclamped(Nose, TailRoot, place);
}

// u goes once round the body, from the back over -x to the belly at .5 and home over +x; v goes
// from the nose to the tail root. AcrossAt and UpAt lay out the picture by the same rule, so
// change them together.
void Body(Kit& kit, const FishShape& shape, int columns, int rows) {
  const Picture skin{"skin of " + shape.Name, static_cast<int>(SkinBrush::Cells),
                     static_cast<int>(SkinBrush::Cells), [paint = shape.Skin](Brush& brush) {
                       SkinBrush skinBrush(brush);
                       paint(skinBrush);
                     }};
  kit.Surface(
      columns, rows,
      [&](float u, float v) {
        return Vector3{-Sin(u * 360) * shape.Width(v), Cos(u * 360) * shape.Height(v), ZAt(v)};
      },
      Paint(0xffffff, .4f), skin);
}

// From the fins' own colour to that of their tips.
void Tint(std::span<Point> points, const FishShape& shape, const std::function<float(int)>& share) {
  for (int i = 0; i < std::ssize(points); ++i)
    points[i].Tint = Color::Lerp(shape.Fins.Tint, shape.Tips.Tint, share(i));
}

// Stands on the back, or hangs from the belly when `side` is -1; it leans backwards.
void LongFin(Kit& kit, const FishShape& shape, Vector2 from, float height, float side,
             int columns) {
  const auto at = [&](float u, float v) {
    const float place = Math::Lerp(from.X, from.Y, u);
    const float foot = shape.Height(place) * .93f;
    // The angle stays between 25 and 165 degrees, so the sine is positive and the power is
    // defined. With a height of .14 the fin is .083 tall in front, .122 in the middle and .047 at
    // the rear.
    const float tall = height * std::pow(Sin(25 + u * 140), .6f) * (1 - u * .25f);
    return Vector3{0, side * (foot + v * tall), ZAt(place) - v * tall * .55f};
  };
  // Points come row by row: with 8 columns, 0 to 8 are the foot and 9 to 17 the tip.
  Tint(kit.Surface(columns, 1, at, shape.Fins.Glowing(.5f)), shape,
       [=](int i) { return i > columns ? 1.f : 0.f; });
}

void Tail(Kit& kit, const FishShape& shape, int rows) {
  const float root = shape.Height(1) * .9f;
  const auto at = [&](float u, float v) {
    const float side = v * 2 - 1;
    // Fork cuts in the middle while the corners keep their full reach: at .45 the middle ends at z
    // = -.397 and the corners at -.5.
    const float reach = 1 - shape.Fork * (1 - std::pow(std::abs(side), 1.3f));
    return Vector3{0, side * Math::Lerp(root, shape.TailSpread, std::sqrt(u)),
                   Math::LerpUnclamped(TailRoot + .03f, TailEnd, u * reach)};
  };
  // Three columns give four points a row, so i % 4 is the column.
  Tint(kit.Surface(3, rows, at, shape.Fins.Glowing(.5f)), shape, [](int i) { return i % 4 / 3.f; });
}

void SideFin(Kit& kit, const FishShape& shape, float side) {
  const float place = .32f;
  const auto root =
      kit.At({side * shape.Width(place) * .9f, -shape.Height(place) * .25f, ZAt(place)});
  // The part opens at the fin's root, so that TailBeat turns the fin about the place where it is
  // attached.
  const auto part = kit.Part(side < 0 ? "fin_L" : "fin_R");
  const auto cloth = kit.Of(Finish::CutOut);
  const auto at = [&](float u, float v) {
    const float wide = .03f + .05f * Sin(u * 150);
    return Vector3{side * u * .09f, (v - .5f) * 2 * wide - u * .05f, -u * .12f};
  };
  kit.Surface(3, 1, at, Paint(shape.Fins).Mixed(shape.Tips, .4f).Glowing(.5f));
}

void Eyes(Kit& kit, const FishShape& shape) {
  // EyeDown counts like the skin's `down`: .4 becomes 72 degrees from the back, which is 95% of
  // the width and 31% of the height.
  const float down = shape.EyeDown * 180, place = shape.EyePlace, size = shape.EyeSize;
  for (const float side : {-1, 1}) {
    const Vector3 at{side * Sin(down) * shape.Width(place), Cos(down) * shape.Height(place),
                     ZAt(place)};
    kit.Egg(at, {size * .4f, size, size}, shape.Iris.Glowing(.4f), 8);
    kit.Egg(at + Vector3{side * size * .25f, 0, 0}, {size * .3f, size * .62f, size * .62f},
            Palette::Ink, 6);
  }
}

std::vector<AnimationTrack> TailBeat(const ModelData& model, float seconds, float beats,
                                     float strength) {
  constexpr float Bends[] = {-3, 7, 14, 20};
  std::vector<AnimationTrack> tracks;
  for (int i = 0; i < 4; ++i) {
    // Each bone lags 55 degrees behind the one before it, so the bend travels towards the tail. A
    // whole number of beats brings the sine back to its start at t = 1, and the clip can loop.
    tracks.push_back(TurnTrack(model, Spine[i], Vector3::Up(), seconds, [=](float t) {
      return strength * Bends[i] * Sin(t * beats * 360 - i * 55);
    }));
  }
  for (const float side : {-1, 1}) {
    tracks.push_back(TurnTrack(model, side < 0 ? "fin_L" : "fin_R", Vector3::Forward(), seconds,
                               [=](float t) { return side * (18 * Sin(t * beats * 360) - 8); }));
  }
  return tracks;
}

}  // namespace

void SkinBrush::Ground(Paint back, Paint belly) {
  _brush.Ground(belly);
  const float middle = SkinSize / 2;
  // The back lies along both side edges of the picture and the belly in its middle, so strips are
  // laid from both sides. Each is 3.5 wide at steps of 2.5, and the overlap leaves no gaps.
  for (int i = 0; i < 60; ++i) {
    const float down = i / 60.f;
    const Paint paint = back.Mixed(belly, Math::SmoothStep(.3f, .85f, down));
    const float width = middle / 60 + 1;
    _brush.Box(down * middle, -9, width, SkinSize + 18, paint);
    _brush.Box(SkinSize - down * middle - width, -9, width, SkinSize + 18, paint);
  }
}

float SkinBrush::AcrossAt(float down, bool isLeft) const {
  return isLeft ? SkinSize * (1 - down / 2) : SkinSize * down / 2;
}

float SkinBrush::UpAt(float place) const {
  return SkinSize * (1 - place);
}

void SkinBrush::Band(float from, float to, Paint paint) {
  // The picture runs down from the tail root to the nose, so a band starts at its `to` end: .2 to
  // .3 covers y 210 to 240.
  _brush.Box(-9, UpAt(to), SkinSize + 18, (to - from) * SkinSize, paint);
}

void SkinBrush::Blot(float place, float down, float length, float height, Paint paint) {
  // Back to belly spans only half the picture, hence the half for the height. On the back itself
  // the two ovals are cut by opposite edges and join across the seam.
  for (const bool isLeft : {false, true})
    _brush.Oval(AcrossAt(down, isLeft), UpAt(place), height * SkinSize / 2, length * SkinSize,
                paint);
}

void SkinBrush::Stroke(const std::vector<Vector2>& points, Paint paint, float width) {
  for (const bool isLeft : {false, true}) {
    std::vector<Vector2> line;
    for (const Vector2 point : points) line.push_back({AcrossAt(point.Y, isLeft), UpAt(point.X)});
    _brush.Line(line, paint, width * SkinSize);
  }
}

void SkinBrush::Scales(Paint paint) {
  for (int row = 0; row < 20; ++row) {
    for (int i = 0; i < 20; ++i)
      _brush.Ring((i + row % 2 * .5f) * SkinSize / 20, (row + .5f) * SkinSize / 22, 8, paint, 1.3f);
  }
}

// Needs a peak below 1 and places from 0 up. The .4 degrees keep the nose from closing to nothing.
// With most .2, peak .4 and root .04, place .2 gives .162, place .4 gives .2 and place .7 gives
// .12.
std::function<float(float)> Swelling(float most, float peak, float root) {
  return [=](float place) {
    if (place < peak) return most * std::pow(Sin(place / peak * 90 + .4f), .62f);
    return Math::Lerp(root, most, .5f + .5f * Cos((place - peak) / (1 - peak) * 180));
  };
}

// `bones` must hold at least one entry and be sorted by rising place.
void SkinAlong(ModelData& model, int first, const std::vector<std::pair<int, float>>& bones,
               const std::function<float(Vector3)>& placeOf) {
  MeshData& mesh = model.Meshes.at(model.Nodes[model.FindNode("body")].Mesh);
  for (std::size_t i = 0; i < mesh.Positions.size(); ++i) {
    // Vertices of other parts, such as the side fins, keep their own bone.
    if (mesh.Skin[i].Bones[0] != first) continue;
    const float place = placeOf(mesh.Positions[i]);
    // In SwimmingFish z = .1 lies between bone 1 at 0 and bone 0 at .22, and hangs 57% on the
    // former and 43% on the latter. Beyond either end low and high are the same bone, and the
    // share stays 0.
    std::size_t next = 0;
    while (next < bones.size() && place > bones[next].second) ++next;
    const auto& [low, lowPlace] = bones[std::max<std::size_t>(next, 1) - 1];
    const auto& [high, highPlace] = bones[std::min(next, bones.size() - 1)];
    const float share = low == high ? 0 : Math::SmoothStep(lowPlace, highPlace, place);
    mesh.Skin[i] = {.Bones = {static_cast<std::uint16_t>(low), static_cast<std::uint16_t>(high)},
                    .Weights = {1 - share, share}};
  }
}

void AddSwimming(ModelData& model, const std::string& name, float beatsPerSecond,
                 const Beat& beat) {
  constexpr float SwimBeats = 2, DartBeats = 8;
  // At 1.6 beats a second the swim lasts 1.25 seconds and the dart, beating twice as fast, 2.5.
  const float seconds = SwimBeats / beatsPerSecond, dart = DartBeats / (beatsPerSecond * 2);
  // This replaces the whole list, so clips of another kind must be added afterwards.
  model.Animations = {{.Name = name + "_swim01", .Tracks = beat(model, seconds, SwimBeats, 1)},
                      {.Name = name + "_acceleration01",
                       .Tracks = beat(model, dart, DartBeats, 1.3f),
                       .Events = {{.Time = .05f, .Name = "Effect", .Text = "StartEffect"},
                                  {.Time = dart - .1f, .Name = "Effect", .Text = "EndEffect"}}}};
}

ModelData SwimmingFish(const FishShape& shape) {
  Kit kit;
  const auto fine = kit.CutTo(3);
  {
    const auto front = kit.Part(Spine[0]);
    {
      const auto toMiddle = kit.At({0, 0, Joints[0]});
      const auto middle = kit.Part(Spine[1]);
      const auto toRear = kit.At({0, 0, Joints[1] - Joints[0]});
      const auto rear = kit.Part(Spine[2]);
      const auto toTail = kit.At({0, 0, Joints[2] - Joints[1]});
      const auto tail = kit.Part(Spine[3]);
    }
    // Body and eyes are built on the front bone; SkinAlong later spreads them over the whole
    // spine.
    Body(kit, shape, 14, 16);
    Eyes(kit, shape);
    {
      const auto cloth = kit.Of(Finish::CutOut);
      LongFin(kit, shape, shape.DorsalFrom, shape.Dorsal, 1, 8);
      LongFin(kit, shape, shape.AnalFrom, shape.Anal, -1, 6);
      Tail(kit, shape, 8);
      if (shape.Banner > 0) {
        const float foot = shape.Height(.42f);
        const auto thread = [&](float u, float v) {
          return Vector3{0, foot + shape.Dorsal * .5f + shape.Banner * .55f * Sin(u * 105),
                         ZAt(.42f) - u * shape.Banner - (v - .5f) * .06f * (1 - u)};
        };
        kit.Surface(9, 1, thread, shape.Tips.Glowing(.4f));
      }
    }
    for (const float side : {-1, 1}) SideFin(kit, shape, side);
  }
  ModelData model = MakeModel(kit, {.BakeReach = 0, .IsPuppet = true});
  // From across the square it is not seen.
  model.Nodes[model.FindNode("body")].Extras["lod"] = "0.012";
  SkinAlong(model, 0, {{3, -.42f}, {2, -.22f}, {1, 0}, {0, .22f}}, [](Vector3 at) { return at.Z; });
  AddSwimming(model, shape.Name, shape.Beats,
              [&](const ModelData& of, float seconds, float beats, float strength) {
                return TailBeat(of, seconds, beats, strength * shape.Bend);
              });
  return model;
}

// It has no spine parts for TailBeat to turn, so clips need a Beat of their own; the side fins are
// still separate parts.
ModelData StiffFish(const FishShape& shape) {
  Kit kit;
  const auto fine = kit.CutTo(3);
  Body(kit, shape, 14, 12);
  Eyes(kit, shape);
  for (const float side : {-1, 1}) SideFin(kit, shape, side);
  const auto cloth = kit.Of(Finish::CutOut);
  LongFin(kit, shape, shape.DorsalFrom, shape.Dorsal, 1, 4);
  LongFin(kit, shape, shape.AnalFrom, shape.Anal, -1, 4);
  Tail(kit, shape, 6);
  return MakeModel(kit, {.BakeReach = 0});
}

// Eyes, side fins and belly fin are left out, and the body has 30 grid cells instead of 224.
ModelData SmallFish(const FishShape& shape) {
  Kit kit;
  const auto fine = kit.CutTo(3);
  Body(kit, shape, 6, 5);
  const auto cloth = kit.Of(Finish::CutOut);
  LongFin(kit, shape, shape.DorsalFrom, shape.Dorsal, 1, 2);
  Tail(kit, shape, 2);
  return MakeModel(kit, {.BakeReach = 0});
}

}  // namespace Zorvan::Studio
