#pragma once

#include "engine/model/ModelData.h"
#include "studio/kit/Kit.h"

// Fish of length 1 around the origin, with their noses towards +z.
namespace Zorvan::Studio {

// Paints a fish's skin, on both sides at once. Places run from the nose (0) to the root of the tail
// (1), and from the back (0) down to the belly (1).
class SkinBrush {
 public:
  static constexpr float Cells = 3;

  explicit SkinBrush(Brush& brush) : _brush(brush) {}

  void Ground(Paint back, Paint belly);
  void Band(float from, float to, Paint paint);
  void Blot(float place, float down, float length, float height, Paint paint);
  // Through points of (place, down).
  void Stroke(const std::vector<Vector2>& points, Paint paint, float width);
  void Scales(Paint paint);
  Dice& Roll() { return _brush.Roll; }

 private:
  float AcrossAt(float down, bool isLeft) const;
  float UpAt(float place) const;

  Brush& _brush;
};

struct FishShape {
  std::string Name;
  // Half of its height and width at places from the nose (0) to the root of the tail (1).
  std::function<float(float)> Height, Width;
  std::function<void(SkinBrush&)> Skin;
  Paint Fins, Tips;
  // How much the fins stand out, and how deep the tail is forked.
  float Dorsal = .14f, Anal = .1f, TailSpread = .22f, Fork = .45f;
  Vector2 DorsalFrom{.25f, .92f};
  Vector2 AnalFrom{.55f, .92f};
  // A long thread behind the back fin.
  float Banner = 0;
  float EyePlace = .12f, EyeDown = .4f, EyeSize = .034f;
  Paint Iris = 0xffe9a0;
  // Its beats a second, and how far it bends.
  float Beats = 1.6f, Bend = 1;
};

// A high and narrow oval, thickest at `peak`.
std::function<float(float)> Swelling(float most, float peak, float root);

// With its clips "<name>_swim01" and "<name>_acceleration01".
ModelData SwimmingFish(const FishShape& shape);
// One rigid mesh of few triangles, for schools.
ModelData SmallFish(const FishShape& shape);
// For those that keep their body still.
ModelData StiffFish(const FishShape& shape);
// The same clips for any model whose bones are set; each track's turn is by time and strength.
using Beat = std::function<std::vector<AnimationTrack>(const ModelData&, float seconds, float beats,
                                                       float strength)>;
void AddSwimming(ModelData& model, const std::string& name, float beatsPerSecond, const Beat& beat);
// Bends the mesh smoothly: each vertex of the part `first` hangs on the two bones whose places are
// next to its own, as `placeOf` measures them.
void SkinAlong(ModelData& model, int first, const std::vector<std::pair<int, float>>& bones,
               const std::function<float(Vector3)>& placeOf);

}  // namespace Zorvan::Studio
