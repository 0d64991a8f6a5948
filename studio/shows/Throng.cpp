/*
 * Turns dressed figures into crowd people that are cheap to draw: one mesh each, few bones and one
 * picture for all. Dress sends each triangle's corners through Sew, where a Placement moves them
 * into the common bind pose and CellOf finds their place in the shared picture; then it adds a
 * coarse level. Frozen bakes a pose into that coarse level, for people who need no bones. Each
 * Dress may add to the picture, so Picture is to be asked after the last one.
 */
#include "studio/shows/Throng.h"

#include <algorithm>
#include <array>

#include "engine/graphics/Texture.h"
#include "engine/model/Simplify.h"
#include "studio/motions/kit/Take.h"
#include "studio/shows/Performer.h"

namespace Zorvan::Studio {

namespace {

using namespace Tailoring;

// The shared picture is thus 1152 pixels wide and high, with room for 144 cells.
constexpr int CellPixels = 96, CellsInARow = 12;
// Around each picture, so that none runs into its neighbour when it is drawn small.
constexpr int Margin = 6;
constexpr float TrianglesFromAfar = .24f, StrayFromAfar = .03f;

// Relies on the fingers' bones standing in one run from Thumb to Ring2, on either side.
bool IsFinger(int bone) {
  return (bone >= Thumb && bone <= Ring2) || (bone >= Opposite(Thumb) && bone <= Opposite(Ring2));
}

// Climbs to the first joint that is no finger, so that whatever a finger moved is moved by the
// hand instead.
int WithoutFingers(int joint) {
  while (IsFinger(joint)) joint = Joints()[joint].Parent;
  return joint;
}

Matrix4 MatrixOf(const Frame& frame) {
  return Matrix4::TRS(frame.At, frame.Turn);
}

int JointNamed(const std::string& name) {
  const auto joint = std::ranges::find(Joints(), name, &Joint::Name);
  return joint == Joints().end() ? -1 : static_cast<int>(joint - Joints().begin());
}

// The joint that a node hangs from, or is. Hair and hems that swing follow theirs.
int JointOf(const ModelData& figure, int node) {
  int joint = -1;
  for (; node >= 0 && joint < 0; node = figure.Nodes[node].Parent)
    joint = JointNamed(figure.Nodes[node].Name);
  // Where no node on the way up bears a joint's name, joint is still -1 and the hips take over.
  return std::max<int>(joint, Hips);
}

// As it is modelled, but the right hand is closed around what it holds.
Frames Grasping(bool isHolding) {
  const Frames bind = BindPose();
  if (!isHolding) return bind;
  const Frames fist =
      Acting::Standing().Right({.At = {.2, .9, .2}, .Hand = Acting::Holding}).Solve();
  Frames posed = bind;
  // The fist's frames are relative to their parents, so only the bending of the fingers is taken
  // over and not where that hand was held. The bones must go upwards, because each needs its
  // parent's finished frame.
  for (int bone = Thumb; bone <= Ring2; ++bone)
    posed[bone] = posed[Joints()[bone].Parent] * fist[bone];
  return posed;
}

}  // namespace

// Where each vertex of one of the figure's meshes goes in the common one.
class Throng::Placement {
 public:
  Placement(const ModelData& figure, const ModelNode& node, const Frames& posed) {
    // Adds one move and one bone together, so that a slot number in the mesh's skin fits both
    // lists.
    const auto follow = [&](int mover, const Matrix4& intoMover) {
      const int joint = JointOf(figure, mover);
      const int rest = figure.FindNode(Joints()[joint].Name);
      // Read from the right: into the mover's own space, out to the figure as modelled, into the
      // space of its joint, and from there to where the common pose has that joint. A strand of
      // hair so keeps its distance to the head.
      _moves.push_back(MatrixOf(posed[joint]) * figure.MatrixOf(rest).Inverse() *
                       figure.MatrixOf(mover) * intoMover);
      // Stored as a place in Bones(), the shortened list, and not as the number of the joint.
      _bones.push_back(std::ranges::find(Throng::Bones(), WithoutFingers(joint)) -
                       Throng::Bones().begin());
    };
    const MeshData& mesh = figure.Meshes[node.Mesh];
    // A mesh without bones follows its node as a whole, in slot 0. The number is worked out from
    // the address, so node must be an element of figure.Nodes and not a copy.
    if (node.Bones.empty()) follow(static_cast<int>(&node - figure.Nodes.data()), {});
    for (std::size_t slot = 0; slot < node.Bones.size(); ++slot)
      follow(node.Bones[slot], mesh.BindPoses[slot]);
  }

  void Copy(const MeshData& mesh, std::uint32_t vertex, Vector3 moved, MeshData& all) const {
    const BoneWeights skin = mesh.Skin.empty() ? BoneWeights() : mesh.Skin[vertex];
    Vector3 position, normal, outline;
    // The weights start at 0 because they are added up below.
    BoneWeights bound{.Weights = {0, 0, 0, 0}};
    int count = 0;
    for (int i = 0; i < 4; ++i) {
      const float weight = skin.Weights[i];
      if (weight == 0) continue;
      const Matrix4& move = _moves[skin.Bones[i]];
      position += move.MultiplyPoint(moved) * weight;
      normal += move.MultiplyVector(mesh.Normals[vertex]) * weight;
      outline += move.MultiplyVector(mesh.OutlineNormals[vertex]) * weight;
      const auto end = bound.Bones.begin() + count;
      // Several fingers may have become the same hand. Their weights are added in one slot: .5 and
      // .3 make .8, instead of two entries for one bone.
      const auto known = std::find(bound.Bones.begin(), end, _bones[skin.Bones[i]]);
      if (known == end) bound.Bones[count++] = _bones[skin.Bones[i]];
      bound.Weights[known - bound.Bones.begin()] += weight;
    }
    // Each corner becomes a vertex of its own here; Dress hands the finished mesh to Compacted.
    all.Indices.push_back(static_cast<std::uint32_t>(all.Positions.size()));
    all.Positions.push_back(position);
    all.Normals.push_back(normal.Normalized());
    // Unlike the normal, this keeps the length that it has after blending.
    all.OutlineNormals.push_back(outline);
    all.Traits.push_back(mesh.Traits.empty() ? VertexTraits() : mesh.Traits[vertex]);
    all.Skin.push_back(bound);
  }

 private:
  std::vector<Matrix4> _moves;
  std::vector<std::uint16_t> _bones;
};

namespace {

// What one sees of a crowd are faces and lights, so these keep their shape.
bool IsSeenFromAfar(const MeshData& mesh) {
  constexpr std::array face{"head_obj", "eye_obj", "eyebrow_obj", "nose_obj", "mouth_obj"};
  // One glowing vertex is enough to keep the whole mesh.
  return std::ranges::count(face, mesh.Name) > 0 ||
         std::ranges::any_of(mesh.Traits, [](VertexTraits traits) { return traits.Glow == 255; });
}

// A vertex of a triangle, as the face has moved it.
struct Corner {
  std::uint32_t Vertex;
  Vector3 At;
};

Vector3 MovedBy(const MeshData& mesh, std::uint32_t vertex, const Acting::Expression& mood) {
  Vector3 at = mesh.Positions[vertex];
  for (const Acting::ShapeWeight& shape : Acting::ShapesOf(mood)) {
    // An expression lists shapes for several meshes; those for others are passed over, as are
    // those that this mesh does not have.
    if (shape.Weight == 0 || mesh.Name != shape.Mesh) continue;
    const auto found = std::ranges::find(mesh.BlendShapes, shape.Shape, &BlendShape::Name);
    if (found != mesh.BlendShapes.end()) at += found->PositionOffsets[vertex] * shape.Weight;
  }
  return at;
}

// An avatar's coarse level is good enough for all but the brows, which it leaves out.
SubMesh LevelOf(const MeshData& mesh, std::size_t slot) {
  const bool isCoarse = !mesh.FarSubMeshes.empty() && mesh.Name != "eyebrow_obj";
  // The slot is counted in SubMeshes by the caller, so the coarse level needs the same slots in
  // the same order.
  return (isCoarse ? mesh.FarSubMeshes : mesh.SubMeshes)[slot];
}

// Without the sheets that other faces unfold.
std::vector<Corner> CornersOf(const MeshData& mesh, std::size_t slot,
                              const Acting::Expression& mood) {
  constexpr float SmallestArea = 1e-8f;
  const SubMesh range = LevelOf(mesh, slot);
  std::vector<Corner> corners;
  for (std::uint32_t i = 0; i < range.IndexCount; i += 3) {
    Corner triangle[3];
    for (int n = 0; n < 3; ++n) {
      const std::uint32_t vertex = mesh.Indices[range.FirstIndex + i + n];
      triangle[n] = {vertex, MovedBy(mesh, vertex, mood)};
    }
    const Vector3 a = triangle[1].At - triangle[0].At, b = triangle[2].At - triangle[0].At;
    // Sheets that the mood leaves folded have no area and are dropped. This is tested after the
    // face has moved, or those that this mood does unfold would be lost too.
    if (Vector3::Cross(a, b).Length() < SmallestArea) continue;
    corners.insert(corners.end(), std::begin(triangle), std::end(triangle));
  }
  return corners;
}

// From 0 to 1.
Rect PartOfPicture(const MeshData& mesh, const std::vector<Corner>& corners) {
  // Starts inside out, so that the first corner sets both ends. It needs at least one corner,
  // which Sew sees to, and a picture place between 0 and 1.
  Vector2 low{1, 1}, high;
  for (const Corner& corner : corners) {
    const Vector2 uv = mesh.Uvs[corner.Vertex];
    low = {std::min(low.X, uv.X), std::min(low.Y, uv.Y)};
    high = {std::max(high.X, uv.X), std::max(high.Y, uv.Y)};
  }
  return Rect::FromMinMax(low, high);
}

// Both levels share the vertices and lie one after the other in the indices. Of 30000 indices with
// the last 6000 kept, 24000 are thinned towards 5760 and the 6000 follow unchanged.
MeshData WithCoarseLevel(MeshData mesh, std::uint32_t firstKept) {
  const auto near = static_cast<std::uint32_t>(mesh.Indices.size());
  auto far = SimplifiedIndices(mesh, std::span(mesh.Indices).first(firstKept),
                               {.Ratio = TrianglesFromAfar, .MaxError = StrayFromAfar});
  far.insert(far.end(), mesh.Indices.begin() + firstKept, mesh.Indices.end());
  mesh.Indices.insert(mesh.Indices.end(), far.begin(), far.end());
  mesh.SubMeshes = {{0, near}};
  mesh.FarSubMeshes = {{near, static_cast<std::uint32_t>(far.size())}};
  return mesh;
}

Color Over(Color below, Color above) {
  return Color::Lerp(below, above.WithAlpha(1), above.A);
}

}  // namespace

Throng::Throng(const Work& work)
    : _work(work), _picture(CellPixels * CellsInARow, CellPixels * CellsInARow) {}

// Rising by number. Skins and BindPoses both count in this order, so they must change together.
const std::vector<int>& Throng::Bones() {
  static const std::vector<int> bones = [] {
    std::vector<int> kept;
    for (int bone = 0; bone < BoneCount; ++bone) {
      if (!IsFinger(bone)) kept.push_back(bone);
    }
    return kept;
  }();
  return bones;
}

const Throng::Cell& Throng::CellOf(const ModelData& figure, const ModelMaterial& material,
                                   const Rect& shown) {
  const auto named = material.Textures.find("_MainTex");
  const std::string file =
      named == material.Textures.end() ? "" : figure.Images[named->second].File;
  // Looked up by file and part, so people in the same clothes share a cell and the picture fills
  // only with what is new.
  const auto known = std::ranges::find_if(
      _cells, [&](const Cell& cell) { return cell.File == file && cell.Shown == shown; });
  return known != _cells.end() ? *known : _cells.emplace_back(Paste(file, shown));
}

Throng::Cell Throng::Paste(const std::string& file, const Rect& shown) {
  constexpr float Side = CellPixels * CellsInARow, Inner = CellPixels - 2 * Margin;
  Cell cell{
      .File = file, .Shown = shown, .Low = {CellPixels / 2 / Side, 1 - CellPixels / 2 / Side}};
  if (file.empty()) return cell;
  const auto texture = Texture::Decode(file);
  const auto pixels = texture->Pixels();
  cell.Middle = Color(pixels[pixels.size() / 2]);
  // A picture of a single color takes no cell. Its color goes into Fill, and Sew lays that into
  // the vertices.
  if (std::ranges::all_of(pixels, [&](Color32 pixel) { return pixel == pixels[0]; })) {
    cell.Fill = cell.Middle;
    return cell;
  }
  if (_cellCount == CellsInARow * CellsInARow) throw std::length_error("the picture is full");
  // Whole numbers until the end: cell 25 is in column 1, row 2, at 96 and 192.
  const float x = _cellCount % CellsInARow * CellPixels, y = _cellCount / CellsInARow * CellPixels;
  ++_cellCount;
  const float width = texture->Width(), height = texture->Height();
  const Rect area{shown.X * width, shown.Y * height, shown.Width * width, shown.Height * height};
  // Drawn twice: first over the whole cell, so that the margin gets colors like those at the edge,
  // then exactly into the inner 84 pixels.
  _picture.Draw(*texture, area, {x, y, CellPixels, CellPixels}, Color::White());
  _picture.Push();
  _picture.Clip({x + Margin, y + Margin, Inner, Inner});
  // Without this the first drawing would show through where the picture is clear. The clip keeps
  // it to this cell.
  _picture.Clear();
  _picture.Draw(*texture, area, {x + Margin, y + Margin, Inner, Inner}, Color::White());
  _picture.Pop();
  // The picture counts from the top and texture places from the bottom, so y is turned round: the
  // first cell starts at 6 / 1152 and 1 - 90 / 1152.
  cell.Low = {(x + Margin) / Side, 1 - (y + Margin + Inner) / Side};
  cell.Size = {Inner / Side, Inner / Side};
  return cell;
}

MeshData Throng::Dress(const Person& person) {
  const ModelData figure = Costumed(_work, person.Wears, person.Prop);
  const Frames posed = Grasping(!person.Prop.empty());
  MeshData all{.Name = "body"};
  std::uint32_t firstKept = 0;
  // What may be thinned goes first and what keeps its shape second, so one number divides them:
  // firstKept is left at the start of the second round.
  for (const bool isKept : {false, true}) {
    firstKept = static_cast<std::uint32_t>(all.Indices.size());
    for (const ModelNode& node : figure.Nodes) {
      if (node.Mesh < 0 || IsSeenFromAfar(figure.Meshes[node.Mesh]) != isKept) continue;
      Sew(figure, node, Placement(figure, node, posed), person, all);
    }
  }
  // Taken from the plain bind pose even when the hand is closed: the grip is already in the
  // vertices, and those now belong to the hand.
  for (const int bone : Bones()) all.BindPoses.push_back(MatrixOf(BindPose()[bone]).Inverse());
  // firstKept counts indices of the mesh before Compacted, and so relies on their order and number
  // staying the same.
  return WithCoarseLevel(Compacted(all), firstKept);
}

void Throng::Sew(const ModelData& figure, const ModelNode& node, const Placement& placement,
                 const Person& person, MeshData& all) {
  // A figure must have this material, because the result is used without asking.
  const auto head = std::ranges::find(figure.Materials, "hed", &ModelMaterial::Name);
  const Color skin = CellOf(figure, *head, {0, 0, 1, 1}).Middle;
  const MeshData& mesh = figure.Meshes[node.Mesh];
  for (std::size_t slot = 0; slot < mesh.SubMeshes.size(); ++slot) {
    const std::vector<Corner> corners = CornersOf(mesh, slot, person.Mood);
    if (corners.empty()) continue;
    const ModelMaterial& material = figure.Materials[node.Materials[slot]];
    // Features lie on the skin, and show it where their picture is clear.
    const bool isFeature = std::ranges::count(material.Keywords, "_ALPHABLEND_ON") > 0;
    // A feature uses a small part of its picture, so only that part is pasted and fills the whole
    // cell; an eye would be a few pixels otherwise.
    const Rect shown = isFeature ? PartOfPicture(mesh, corners) : Rect(0, 0, 1, 1);
    const Cell& cell = CellOf(figure, material, shown);
    for (const auto& [vertex, moved] : corners) {
      placement.Copy(mesh, vertex, moved, all);
      const Vector2 uv = mesh.Uvs.empty() ? Vector2() : mesh.Uvs[vertex];
      const auto within = [](float at, float low, float size) {
        // Held between 0 and 1, so that no vertex reaches into a neighbour's cell. With a part
        // from .25 that is .5 wide, .5 becomes .5.
        return std::clamp((at - low) / size, 0.f, 1.f);
      };
      all.Uvs.push_back(cell.Low +
                        cell.Size * Vector2{within(uv.X, cell.Shown.X, cell.Shown.Width),
                                            within(uv.Y, cell.Shown.Y, cell.Shown.Height)});
      // back() is the vertex that Copy has just added, so this must stay after it. What glows
      // takes the color of the person's own light.
      const Color own = all.Traits.back().Glow == 255 ? person.Light.Tint
                        : mesh.Colors.empty()         ? Color::White()
                                                      : Color(mesh.Colors[vertex]);
      all.Colors.push_back(Over(isFeature ? skin : own, cell.Fill).To32());
      // An outline around each brow or mouth would be drawn on the face, so it gets no length
      // here.
      if (isFeature) all.OutlineNormals.back() = {};
    }
  }
}

// Moves the vertices once and for all and leaves out whatever was there for bones. Only the coarse
// level remains.
MeshData Throng::Frozen(const MeshData& dressed, const Acting::Pose& pose) {
  const Frames posed = InModelSpace(pose.Solve());
  std::vector<Matrix4> moves;
  for (std::size_t i = 0; i < Bones().size(); ++i)
    moves.push_back(MatrixOf(posed[Bones()[i]]) * dressed.BindPoses[i]);
  MeshData still = dressed;
  constexpr float Middle = .75f;
  for (std::size_t vertex = 0; vertex < still.Positions.size(); ++vertex) {
    Vector3 at, normal;
    const BoneWeights& skin = dressed.Skin[vertex];
    for (int i = 0; i < 4; ++i) {
      at += moves[skin.Bones[i]].MultiplyPoint(dressed.Positions[vertex]) * skin.Weights[i];
      normal += moves[skin.Bones[i]].MultiplyVector(dressed.Normals[vertex]) * skin.Weights[i];
    }
    // Moved down by .75, so that the origin lies about the middle of a person and not at the feet.
    still.Positions[vertex] = at - Vector3{0, Middle, 0};
    still.Normals[vertex] = normal.Normalized();
  }
  const SubMesh far = dressed.FarSubMeshes[0];
  // The range is copied out and starts at 0 again, so that the fine level is not carried along.
  still.Indices = {dressed.Indices.begin() + far.FirstIndex,
                   dressed.Indices.begin() + far.FirstIndex + far.IndexCount};
  still.SubMeshes = {{0, far.IndexCount}};
  still.FarSubMeshes.clear();
  still.Skin.clear();
  still.BindPoses.clear();
  still.OutlineNormals.clear();
  return Compacted(still);
}

// One material serves everybody, since the cells are all in one picture; the number says which
// image of the model that is.
ModelMaterial Throng::Material(int picture) {
  return {.Name = "people",
          .Shader = "Toon",
          .Floats = {{"_Clamp", 1}},
          .Textures = {{"_MainTex", picture}},
          .Keywords = {"_DECAL_ON"}};
}

std::string Throng::Picture() const {
  return _picture.ToTexture()->EncodePng();
}

}  // namespace Zorvan::Studio
