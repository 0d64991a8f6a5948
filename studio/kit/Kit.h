#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/math/Quaternion.h"
#include "studio/kit/Patch.h"
#include "studio/kit/Picture.h"

namespace Zorvan::Studio {

float Sin(float degrees);
float Cos(float degrees);
// On the ground, clockwise from +z as seen from above: where a thing with this yaw faces.
Vector3 Toward(float yaw, float distance = 1);
// The yaw of a front whose ends a viewer sees to the left and to the right.
float YawAlong(Vector3 left, Vector3 right);

// The modelling kit for all that is rigid. Metres and degrees; y is up and a thing's front faces
// +z. Boxes, panels and lathes stand on `foot`, the middle of their underside.
//
//   const auto here = kit.At({2, 0, 5}, 90);
//   kit.Box({}, {1, .4f, .4f}, 0xb9794a, .02f);
//   kit.Ball({0, .6f, 0}, .2f, {0xffe0a8, 1});
class Kit {
 public:
  struct Pose {
    Vector3 Position;
    Quaternion Rotation;
    float Scale = 1;

    Vector3 Apply(Vector3 point) const { return Position + Rotation.Rotate(point * Scale); }
  };
  // A node of its own in the model, which can be moved, hidden or looked for. The first is the
  // root.
  struct Node {
    std::string Name;
    Pose Pivot;
    int Parent = 0;
  };
  // An unseen post that the app's camera lets pass before the walker.
  struct SlimPost {
    Vector3 Foot;
    float Radius;

    // Whether this is its trunk or pole.
    bool Holds(const Patch& patch) const;
  };
  struct Lamplight {
    Vector3 Position;
    Vector3 Colour;  // linear
    float Range;
  };

  explicit Kit(Dice roll = Dice());

  // Each of these holds for what is made while its result lives.
  class [[nodiscard]] Scope;
  Scope At(Vector3 position, float yaw = 0, float pitch = 0, float roll = 0);
  Scope Scaled(float scale);
  // Dice of its own, so that an edit of one house does not reshuffle the street.
  Scope Seeded(std::string_view seed);
  // Faces are cut to this size, which gives the baked light its detail.
  Scope CutTo(float step);
  Scope Of(Finish finish);
  Scope Shown(Reach reach);
  Scope Swaying(float amount);
  // Also stops the walker and the camera.
  Scope Solid();
  // Only stops them, and is not seen: a plain shape for an intricate thing, a ramp for stairs.
  Scope Unseen();
  // Its pivot is where the kit is now.
  Scope Part(std::string name);

  // An empty part for the app to find, named "<kind>_1", "<kind>_2" and so on.
  void Mark(const std::string& kind, Vector3 position, float yaw = 0);
  // "bench_3" when there are two.
  std::string NextName(const std::string& kind) const;

  // Flat shapes; `right` and `up` are as they are seen from the front.
  void Quad(Vector3 corner, Vector3 right, Vector3 up, Paint paint, const Picture& picture = {});
  void Tiled(Vector3 corner, Vector3 right, Vector3 up, float tile, Paint paint, const Picture&);
  void Panel(Vector3 foot, Vector2 size, Paint paint, const Picture& picture = {});
  // Lies on the ground around `center`, and is read from -z.
  void Mat(Vector3 center, Vector2 size, Paint paint, const Picture& picture = {});
  void Triangle(Vector3 left, Vector3 right, Vector3 top, Paint paint);

  void Box(Vector3 foot, Vector3 size, Paint paint, float bevel = 0);
  // The outline is convex, in (z, y), and runs clockwise as seen from +x.
  void Extrude(Vector3 origin, const std::vector<Vector2>& outline, float width, Paint paint);
  // The profile is (radius, height) from the bottom's middle outwards and up; sharp turns stay
  // creases. An arc is centred on +z.
  void Lathe(Vector3 foot, const std::vector<Vector2>& profile, Paint paint, int sides = 10,
             float arc = 360);
  void Drum(Vector3 foot, float radius, float height, Paint paint, int sides = 10);
  void Ball(Vector3 center, float radius, Paint paint, int sides = 8);
  void Egg(Vector3 center, Vector3 radii, Paint paint, int sides = 8, const Picture& picture = {});
  void Rod(Vector3 from, Vector3 to, float radius, Paint paint, int sides = 5);
  // A tube along a path; both functions are asked from 0 to 1.
  using Path = std::function<Vector3(float)>;
  void Sweep(const Path& path, const std::function<float(float)>& radius, Paint paint, int steps,
             int sides = 5);
  void Sweep(const Path& path, float radius, Paint paint, int steps, int sides = 5);
  // Any smooth surface, by (right, up) from 0 to 1. Its points may be changed until the next shape.
  std::span<Point> Surface(int columns, int rows, const std::function<Vector3(float, float)>& at,
                           Paint paint, const Picture& picture = {});
  // Cards with the normals of a ball, so that a crown is shaded as one soft shape. They bend at the
  // lowest height, as over the rim of a pot. A few have to be even, or a side would be bare.
  void Foliage(Vector3 center, Vector3 radii, Paint dark, Paint light, int cards, const Picture&,
               float lowest = -100, bool isEven = false);

  // Short for an unseen box and an unseen post.
  void Block(Vector3 foot, Vector3 size);
  void Post(Vector3 foot, float radius, float height);
  void Lamp(Vector3 position, Paint colour, float power, float range);

  const Pose& Here() const { return _state.Frame; }

  Dice Roll;
  std::vector<Patch> Patches;
  std::vector<Patch> Colliders;
  std::vector<Picture> Pictures;  // the first is plain white
  std::vector<Lamplight> Lamps;
  std::vector<Node> Nodes;
  std::vector<SlimPost> SlimPosts;

 private:
  struct State {
    Pose Frame;
    float Step = 1.5f;
    float Sway = 0;
    int Part = 0;
    Studio::Finish Finish = Finish::Matt;
    Studio::Reach Reach = Reach::Always;
    bool IsSeen = true;
    bool IsSolid = false;
  };
  struct Sample {
    Vector3 Position;
    Vector3 Normal;
  };
  template <class Change>
  Scope With(Change change);
  std::span<Point> Grid(int columns, int rows, Paint paint, const Picture& picture,
                        const std::function<Sample(int, int)>& at);
  int IndexOf(const Picture& picture);
  int CutsOf(float length) const;

  State _state;
  std::map<std::string, int> _pictureIndices;
};

class Kit::Scope {
 public:
  Scope(Kit& kit, State outer, const Dice* outerRoll = nullptr)
      : _kit(kit),
        _outer(outer),
        _outerRoll(outerRoll ? std::optional(*outerRoll) : std::nullopt) {}
  Scope(const Scope&) = delete;
  ~Scope() {
    _kit._state = _outer;
    if (_outerRoll) _kit.Roll = *_outerRoll;
  }

 private:
  Kit& _kit;
  State _outer;
  std::optional<Dice> _outerRoll;
};

}  // namespace Zorvan::Studio
