#pragma once

// Models an avatar part from lofts and blobs, with smooth normals and skin weights. A part's
// description runs twice, for the near level and the far one, which gets fewer rings by itself.
//
//   t.Piece("socks_obj");
//   t.Pair([&] { t.On({LowerLeg, Foot}); t.Loft({Level(.2, .04), Level(.07, .03)}, t.Main); });

#include <deque>
#include <map>
#include <optional>

#include "engine/math/Math.h"
#include "engine/model/ModelData.h"
#include "studio/avatar/kit/Decal.h"
#include "studio/avatar/kit/Skeleton.h"

namespace Zorvan::Studio::Tailoring {

constexpr float Tau = 2 * Math::Pi;
constexpr Paint Cream = 0xfffaf2, Ink = 0x35202a, Gold = 0xffcf5a;

struct Stitch {
  Vector3 At;
  Vector3 Normal;  // for lighting; faces and hair bend it to get calm shadows
  Vector3 Hull;    // the true normal, times the share of the outline's width
  Vector2 Uv;
  Paint Colour;
  float Shade = 0;   // falls into shade early; below 0 it stays lit
  float Around = 0;  // 0 and 1 at the back of its shape, 0.5 at the front
  BoneWeights Skin;
  std::vector<Vector3> Moves;  // one for each blend shape of the piece
};
// Valid until the next shape is added.
using Stitches = std::span<Stitch>;

// A cross section: its centre, half width and half depth.
struct Ring {
  Vector3 At;
  float Width = 0, Depth = Width, Shade = 0;
};
using Rings = std::vector<Ring>;
Ring Level(float y, float width, float depth = -1, float z = 0, float shade = 0);
Ring Mix(const Ring& a, const Ring& b, float t);
// Cuts the corners, which doubles the rings.
Rings Smoothed(const Rings& rings);

struct Shape {
  int Sides = 12;
  int Smoothing = 1;
  Vector3 Axis = Vector3::Down();  // the rings lie across it; zero makes them follow their path
  float Roundness = 1;             // below 1 the section tends to a rectangle
  std::function<Vector3(Vector3)> Front = {};          // where a ring's depth points; +z if none
  std::function<Vector3(Vector3, Vector3)> Bend = {};  // moves a place on the ring round a middle
};

// What a piece is drawn with.
enum class Fabric {
  Cloth,
  BodySkin,  // takes the skin's colour where Bare() says so
  HeadSkin,
  Feature,  // translucent, on the face
  Photo
};

struct Spring {
  float Stiffness, Gravity, Drag, Radius;
  bool operator==(const Spring&) const = default;
};

class Tailor {
 public:
  using Description = std::function<void(Tailor&)>;
  struct Colours {
    Paint Main, Trim = Cream;
  };

  // With an attach point the model is rigid, and in that point's space.
  static ModelData Sew(const Description& description, Colours colours,
                       std::string_view attachPoint = {});
  // Only the picture of the last piece, as a PNG file.
  static std::string Swatch(const Description& description, Colours colours);

  // What follows belongs to the mesh of this name, with a material of its own.
  void Piece(const std::string& name, Fabric fabric = Fabric::Cloth,
             std::vector<std::string> blendShapes = {});
  // Gives the piece its picture, which covers this area; Print() alone finds it again.
  Decal& Print(Vector2 from, Vector2 to, float pixelsPerUnit = 700);
  Decal& Print();
  // The model gets every bone and attach point, and an animator.
  void MakeWhole() { _isWhole = true; }
  // A rigid model plays this clip for ever; its mesh is the node "item".
  void Play(std::string clipKey) { _clip = std::move(clipKey); }

  // The next shapes are given in `frame` and follow a run of bones from parent to child.
  void On(std::vector<int> chain, Frame frame = {});
  const Frame& Place() const { return _frame; }
  // The same bones, in a frame within the present one.
  void Within(Vector3 at, Vector3 degrees, const std::function<void()>& model);
  // Bones that swing from `parent`, one at each point but the last; the answer suits On().
  std::vector<int> Strand(const std::string& name, int parent, const std::vector<Vector3>& points,
                          Spring spring);
  // Models the right side and adds its mirror image, on the opposite bones and strands.
  void Pair(const std::function<void()>& model);
  int OppositeOf(int bone);
  // All that `model` adds.
  Stitches Gather(const std::function<void()>& model);

  // Closed round its columns, which run from 0 to 1. Only the rings' centres and shades count.
  Stitches Grid(int rows, int columns, Paint paint, const std::function<Ring(int, float)>& point);
  Stitches Loft(Rings rings, Paint paint, const Shape& shape = {});
  Stitches Blob(Vector3 at, Vector3 radii, Paint paint, int sides = 10, float roundness = 1);
  Stitches Ball(Vector3 at, float radius, Paint paint, int sides = 8);
  // A tube along an ellipse with the half axes a and b.
  Stitches Hoop(Vector3 at, Vector3 a, Vector3 b, Vector2 radii, Paint paint, float turns = 1);
  // Of one thickness, with a fine outline.
  Stitches Cord(const std::vector<Vector3>& points, float radius, Paint paint);
  // An outline in the x-y plane, puffed up towards its middle.
  Stitches Cushion(const Path& outline, float thickness, Paint paint);
  // An open sheet that faces +z; `stitch` gets places from -1 to 1.
  Stitches Sheet(int columns, int rows, const std::function<Stitch(Vector2)>& stitch);

  const Paint Main, Trim;
  bool IsFar = false;

 private:
  struct Cut {
    std::vector<Stitch> Vertices;
    std::vector<std::uint32_t> Indices;
  };
  struct Panel {
    std::string Name;
    Fabric Kind;
    std::vector<std::string> BlendShapes;
    std::unique_ptr<Decal> Picture;
    Cut Levels[2];
  };
  struct RigBone {
    std::string Name;
    int Parent;
    Frame Bind;
    // Weight passes to this bone in a band across its joint.
    Vector3 Onward;
    float Band;
    std::optional<Spring> Swing;
  };

  explicit Tailor(Colours colours);
  Cut& Current() { return _panel->Levels[IsFar]; }
  BoneWeights WeightsAt(Vector3 place) const;
  int FindBone(const std::string& name) const;

  // TailorModel.cpp
  ModelData ToModel(std::string_view attachPoint) const;
  MeshData ToMesh(const std::vector<const Panel*>& panels, Frame space) const;
  std::vector<int> AddBones(ModelData& model) const;
  void Bind(MeshData& mesh, ModelNode& node, const std::vector<int>& boneNodes) const;
  std::string SpringSetup(const ModelData& model) const;
  static int AddMaterial(ModelData& model, const Panel& panel);

  std::deque<Panel> _panels;
  Panel* _panel = nullptr;
  std::vector<RigBone> _bones;
  std::vector<int> _chain{Hips};
  Frame _frame;
  std::string _clip;
  bool _isWhole = false;
};

// The same scatter from 0 to 1 for both levels, however many stitches they have.
float Scatter(float seed);
void ThinOutline(Stitches stitches, float share);

}  // namespace Zorvan::Studio::Tailoring
