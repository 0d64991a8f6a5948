/*
 * Prepares the vertices and indices of a frame on the processor and hands its draws to OpenGL.
 * Prepare first gives each call its own range in two shared streams, then poses and sifts the
 * calls in parallel straight into the mapped buffers, and unmaps them. Submit must come after
 * that, as it reads the flags, offsets and counts that Prepare left in the call. Calls that are
 * neither posed nor sifted are drawn from the buffers of their own piece.
 */
#include "engine/render/gl/Geometry.h"

#include <algorithm>
#include <cmath>
#include <cstring>

#include "engine/render/ParallelFor.h"
#include "engine/render/gl/Gpu.h"
#include "engine/render/gl/Programs.h"

namespace Zorvan {

namespace {

using Lanes = float __attribute__((ext_vector_type(4)));

// Ink lines are no wider than this in the world, and lie a little back, so that shallow seams get
// none.
constexpr float WidestInk = 0.008f / 2.1f;
constexpr float InkSetback = 0.005f;
// More than a rasteriser's rounding of a corner, in pixels.
constexpr float Snap = 1.f / 64;

// A matrix as four vector columns, copied byte for byte, so Matrix4 must store its columns one
// after another. Turn leaves out the translation, as normals need; Move adds it and keeps w for
// projecting.
struct Columns {
  Columns() = default;
  explicit Columns(const Matrix4& matrix) { std::memcpy(C, matrix.M, sizeof C); }

  Lanes Turn(Vector3 v) const { return C[0] * v.X + C[1] * v.Y + C[2] * v.Z; }
  Lanes Move(Vector3 p) const { return Turn(p) + C[3]; }

  Lanes C[4] = {};
};

Vector3 Xyz(Lanes lanes) {
  return {lanes.x, lanes.y, lanes.z};
}

// Mixes the matrices rather than the moved points, so each vertex is transformed once. A vertex
// that hangs on its first bone alone skips the sum. Otherwise all four bone indices are read, even
// those with weight 0, so they must be valid.
Columns Blended(const BoneWeights& skin, const std::vector<Columns>& bones) {
  if (skin.Weights[0] == 1) return bones[skin.Bones[0]];
  Columns sum;
  for (int i = 0; i < 4; ++i) {
    for (int column = 0; column < 4; ++column) {
      sum.C[column] += bones[skin.Bones[i]].C[column] * skin.Weights[i];
    }
  }
  return sum;
}

// Adds each shape's offsets, scaled by its weight, to the vertices it lists; at weight 0.5 a
// vertex goes half the way. The shapes add up, so their order does not matter.
void Morph(const Frame& frame, const DrawCall& call, std::vector<ShapeVertex>& shapes) {
  const PoseRange& pose = call.Draw->Pose;
  for (std::size_t shape = 0; shape < pose.WeightCount; ++shape) {
    const float weight = frame.BlendWeights[pose.FirstWeight + shape];
    if (weight == 0) continue;
    for (const MeshPiece::Offset& offset : call.Piece->BlendShapes[shape]) {
      shapes[offset.Vertex].Position += offset.Position * weight;
      shapes[offset.Vertex].Normal += offset.Normal * weight;
    }
  }
}

void Swell(const Frame& frame, const MeshDraw& draw, std::vector<ShapeVertex>& shapes) {
  const Viewpoint& from = frame.From;
  const float distance = from.IsOrthographic() ? 1 : Vector3::Distance(draw.Center, from.Eye);
  // The size of a pixel in the world at the draw's centre. With a scale of 1.732, a height of 1080
  // and a distance of 2 it is 4 / 1870, about 0.0021. At a distance of 10 it is 0.0107, and with
  // an InkScale of 1 the cap of 0.0038 takes over.
  const float pixel = 2 * distance / (std::abs(from.Projection(1, 1)) * from.Height);
  const float width = draw.Look->InkWidth * std::min(frame.InkScale * pixel, WidestInk);
  const Vector3 back = -from.View.Row(2).Xyz() * InkSetback;
  for (ShapeVertex& shape : shapes) shape.Position += shape.Normal * width + back;
}

// Into the world's space. For an ink line the normals are those that it swells along.
void Pose(const Frame& frame, DrawCall& call, std::vector<ShapeVertex>& shapes) {
  const MeshDraw& draw = *call.Draw;
  const MeshPiece& piece = *call.Piece;
  shapes = piece.Shapes;
  Morph(frame, call, shapes);
  // After Morph, which would otherwise add its normal offsets to the directions of the outline.
  if (call.IsInk) {
    for (std::size_t i = 0; i < piece.OutlineNormals.size(); ++i) {
      shapes[i].Normal = piece.OutlineNormals[i];
    }
  }
  thread_local std::vector<Columns> bones;
  bones.clear();
  for (std::size_t i = 0; i < draw.Pose.BoneCount; ++i) {
    // The bind pose takes a vertex from the mesh to the bone, the frame's matrix from there to the
    // world. Both this list and the indices in Skin count the mesh's used bones, not all of its
    // bones.
    const Matrix4 move = frame.Bones[draw.Pose.FirstBone + i] *
                         draw.Mesh->Data().BindPoses[draw.Mesh->UsedBones()[i]];
    // Skinned vertices never go through Place, so the winding that Prepare took from it is
    // replaced by that of the first bone.
    if (i == 0) call.IsMirrored = (move.Determinant3() < 0) != frame.From.IsMirrored();
    bones.emplace_back(move);
  }
  const Columns rigid(draw.Place);
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    const Columns move = bones.empty() ? rigid : Blended(piece.Skin[i], bones);
    shapes[i] = {Xyz(move.Move(shapes[i].Position)), Xyz(move.Turn(shapes[i].Normal))};
  }
  if (call.IsInk) Swell(frame, draw, shapes);
}

// A vertex in the picture, in pixels whose middles lie on whole numbers.
struct Projected {
  // One bit for each side of the view that the point lies beyond, and one for a point too near the
  // eye's plane to be divided by w. X and Y mean nothing when Behind is set.
  enum : std::uint32_t { Sides = 0x3f, Behind = 0x40 };

  float X, Y;
  std::uint32_t Outside;
};

void Project(const Viewpoint& from, const Matrix4& toClip, float margin,
             const std::vector<ShapeVertex>& shapes, std::vector<Projected>& points) {
  const Columns matrix(toClip);
  const float halfWidth = from.Width / 2.f, halfHeight = from.Height / 2.f;
  points.resize(shapes.size());
  for (std::size_t i = 0; i < shapes.size(); ++i) {
    const Lanes clip = matrix.Move(shapes[i].Position);
    const float w = clip.w + margin, scale = 1 / clip.w;
    const std::uint32_t outside = (clip.x < -w) | (clip.x > w) << 1 | (clip.y < -w) << 2 |
                                  (clip.y > w) << 3 | (clip.z < -w) << 4 | (clip.z > w) << 5 |
                                  (clip.w < 1e-3f) << 6;
    // The half moves pixel middles onto whole numbers: in a picture 1920 wide, the left border is
    // at -0.5 and the centre at 959.5.
    points[i] = {(clip.x * scale + 1) * halfWidth - 0.5f, (clip.y * scale + 1) * halfHeight - 0.5f,
                 outside};
  }
}

bool SpansAPixel(float a, float b, float c) {
  // Asks whether a whole number, the middle of a pixel, lies between the least and the greatest
  // value. From 3.2 to 3.7 there is none, so the triangle falls between two columns or rows; from
  // 3.2 to 4.1 there is 4.
  return std::ceil(std::min(a, std::min(b, c)) - Snap) <= std::max(a, std::max(b, c)) + Snap;
}

// `facing`: the sign of the area of the triangles that show, or 0 where both sides do.
bool GivesPixels(const Projected& a, const Projected& b, const Projected& c, float facing) {
  // Corners behind the eye have no usable place, so such a triangle is kept and left to OpenGL's
  // clipping.
  if ((a.Outside | b.Outside | c.Outside) & Projected::Behind) return true;
  const float area = (b.X - a.X) * (c.Y - a.Y) - (c.X - a.X) * (b.Y - a.Y);
  return area * facing >= 0 && SpansAPixel(a.X, b.X, c.X) && SpansAPixel(a.Y, b.Y, c.Y);
}

// Copies the triangles that may show to `kept`, which must have room for all of the piece's
// indices, and notes their count and the area they cover.
void Sift(const Frame& frame, DrawCall& call, const std::vector<ShapeVertex>& shapes,
          std::uint32_t* kept) {
  const Viewpoint& from = frame.From;
  const Look& look = *call.Draw->Look;
  // What sways is not quite where the mesh has it; it is only kept from far outside the picture.
  const bool sways = call.Piece->Sways && look.Values.Motion.Z != 0;
  // Multiplying by the projection's scale turns a distance in the world into clip units: a
  // Motion.Z of 0.1 and a scale of 1.7 widen each side by 0.34.
  const float margin = sways ? 2 * std::abs(look.Values.Motion.Z) *
                                   std::max(from.Projection(0, 0), from.Projection(1, 1))
                             : 0;
  thread_local std::vector<Projected> points;
  Project(from, call.IsPosed ? from.ToClip : from.ToClip * call.Draw->Place, margin, shapes,
          points);
  // Front faces run clockwise, so their area is negative, unless the draw is mirrored. An ink line
  // shows the back faces of its swollen shape, which turns the sign once more, and it does so for
  // double-sided looks too.
  const float facing = look.IsDoubleSided && !call.IsInk ? 0
                       : call.IsMirrored != call.IsInk   ? 1
                                                         : -1;
  const std::vector<std::uint32_t>& indices = call.Piece->Indices;
  const Projected* const point = points.data();
  std::size_t count = 0;
  Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  const auto reach = [&](const Projected& p) {
    // A corner behind the eye may lead to any border once clipped, so it stretches the area over
    // the whole picture.
    const bool isBehind = p.Outside & Projected::Behind;
    low = {std::min(low.X, isBehind ? 0 : p.X), std::min(low.Y, isBehind ? 0 : p.Y)};
    high = {std::max(high.X, isBehind ? from.Width : p.X),
            std::max(high.Y, isBehind ? from.Height : p.Y)};
  };
  for (std::size_t i = 0; i < indices.size(); i += 3) {
    const Projected &a = point[indices[i]], &b = point[indices[i + 1]], &c = point[indices[i + 2]];
    // Only a side that all three corners are beyond rules a triangle out; one with its corners
    // beyond different sides may still cross the picture.
    if (a.Outside & b.Outside & c.Outside & Projected::Sides) continue;
    if (!sways && !GivesPixels(a, b, c, facing)) continue;
    std::copy_n(&indices[i], 3, kept + count);
    count += 3;
    for (const Projected* corner : {&a, &b, &c}) reach(*corner);
  }
  call.IndexCount = count;
  call.Area = count > 0 ? Rect::FromMinMax(low, high) : Rect();
}

void Point(VertexInput input, int count, GLenum type, std::size_t stride, std::size_t offset) {
  // The offset counts from the start of whichever array buffer is bound now, so that one must be
  // bound first. Bytes are normalised, 255 becoming 1; floats are passed on as they are.
  glVertexAttribPointer(input, count, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride),
                        reinterpret_cast<const void*>(offset));
}

}  // namespace

Geometry::Geometry(bool sifts) : _sifts(sifts) {
  GLuint array = 0;
  glGenVertexArrays(1, &array);
  // Stays bound, as the divisors and enabled inputs set below are kept in it.
  glBindVertexArray(array);
  glGenBuffers(1, &_vertices.Buffer);
  glGenBuffers(1, &_indices.Buffer);
  glGenBuffers(1, &_instances);
  for (GLuint input = PlaceInput; input <= BodyInput; ++input) glVertexAttribDivisor(input, 1);
  for (GLuint input = PositionInput; input <= TraitsInput; ++input)
    glEnableVertexAttribArray(input);
}

// Leaves the buffer bound, which the unmapping in Prepare relies on. For zero bytes it binds
// nothing and returns null, since OpenGL refuses to map an empty range.
void* Geometry::Stream::Map(GLenum kind, std::size_t bytes) {
  if (bytes == 0) return nullptr;
  glBindBuffer(kind, Buffer);
  if (bytes > Capacity) {
    // Half as much again, so that a slowly growing scene does not need new storage in each frame.
    Capacity = bytes + bytes / 2;
    glBufferData(kind, static_cast<GLsizeiptr>(Capacity), nullptr, GL_STREAM_DRAW);
  }
  void* memory = glMapBufferRange(kind, 0, static_cast<GLsizeiptr>(bytes), GL_MAP_WRITE_BIT);
  if (!memory) throw GraphicsError("the graphics driver has no room for the frame's vertices");
  return memory;
}

void Geometry::Prepare(const Frame& frame, std::span<DrawCall> calls) {
  std::size_t vertexCount = 0, indexCount = 0;
  for (DrawCall& call : calls) {
    const MeshDraw& draw = *call.Draw;
    call.IsPosed = call.IsInk || draw.Pose.BoneCount > 0 || draw.Pose.WeightCount > 0;
    // One list of indices serves all instances, and a triangle hidden in one may show in another.
    // SubmitInstances also reads from the first index on, so a sifted range would not be found
    // there.
    call.IsSifted =
        _sifts && !draw.Instances && !draw.Look->MovesVertices() && !draw.Look->IsBackdrop;
    // Two mirrorings cancel out: a mirrored place seen through a mirrored view has its usual
    // winding again.
    call.IsMirrored = (draw.Place.Determinant3() < 0) != frame.From.IsMirrored();
    call.FirstVertex = vertexCount;
    call.FirstIndex = indexCount;
    if (call.IsPosed) vertexCount += call.Piece->Shapes.size();
    // Room for all of them, as the number that stays is known only after sifting; the rest of the
    // range is left unused.
    if (call.IsSifted) indexCount += call.Piece->Indices.size();
  }
  auto* vertices =
      static_cast<ShapeVertex*>(_vertices.Map(GL_ARRAY_BUFFER, vertexCount * sizeof(ShapeVertex)));
  auto* indices = static_cast<std::uint32_t*>(
      _indices.Map(GL_ELEMENT_ARRAY_BUFFER, indexCount * sizeof(std::uint32_t)));
  // The ranges do not overlap, so the threads need no lock. They only write memory; the calls to
  // OpenGL stay on the thread that has the context.
  ParallelFor(calls.size(), 2, [&](std::size_t place) {
    DrawCall& call = calls[place];
    thread_local std::vector<ShapeVertex> posed;
    if (call.IsPosed) {
      Pose(frame, call, posed);
      // Posed in ordinary memory first, because Sift reads the vertices again and the stream is
      // mapped for writing only.
      std::ranges::copy(posed, vertices + call.FirstVertex);
    }
    if (call.IsSifted) {
      Sift(frame, call, call.IsPosed ? posed : call.Piece->Shapes, indices + call.FirstIndex);
    }
  });
  if (vertices) glUnmapBuffer(GL_ARRAY_BUFFER);
  if (indices) glUnmapBuffer(GL_ELEMENT_ARRAY_BUFFER);
}

void Geometry::Submit(const DrawCall& call) {
  const MeshPiece& piece = *call.Piece;
  // The offset goes into the pointers, so the indices still count from the piece's first vertex
  // and fit both the stream and the piece's paint buffer.
  const std::size_t first = call.IsPosed ? call.FirstVertex * sizeof(ShapeVertex) : 0;
  glBindBuffer(GL_ARRAY_BUFFER, call.IsPosed ? _vertices.Buffer : piece.ShapeBuffer);
  Point(PositionInput, 3, GL_FLOAT, sizeof(ShapeVertex), first);
  Point(NormalInput, 3, GL_FLOAT, sizeof(ShapeVertex), first + offsetof(ShapeVertex, Normal));
  glBindBuffer(GL_ARRAY_BUFFER, piece.PaintBuffer);
  Point(UvInput, 2, GL_FLOAT, sizeof(PaintVertex), offsetof(PaintVertex, Uv));
  Point(TintInput, 4, GL_UNSIGNED_BYTE, sizeof(PaintVertex), offsetof(PaintVertex, Tint));
  Point(BakedInput, 4, GL_UNSIGNED_BYTE, sizeof(PaintVertex), offsetof(PaintVertex, Baked));
  Point(TraitsInput, 4, GL_UNSIGNED_BYTE, sizeof(PaintVertex), offsetof(PaintVertex, Traits));
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, call.IsSifted ? _indices.Buffer : piece.IndexBuffer);
  const auto count = static_cast<GLsizei>(call.IsSifted ? call.IndexCount : piece.Indices.size());
  if (call.Draw->Instances) return SubmitInstances(call, count);
  const std::size_t offset = call.IsSifted ? call.FirstIndex * sizeof(std::uint32_t) : 0;
  glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, reinterpret_cast<const void*>(offset));
}

void Geometry::SubmitInstances(const DrawCall& call, GLsizei count) {
  const std::vector<MeshInstance>& instances = *call.Draw->Instances;
  glBindBuffer(GL_ARRAY_BUFFER, _instances);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(std::span(instances).size_bytes()),
               instances.data(), GL_STREAM_DRAW);
  // An input holds four floats at most, so a matrix takes four of them, one for each column. It is
  // read from the very start of MeshInstance.
  for (int column = 0; column < 4; ++column) {
    Point(static_cast<VertexInput>(PlaceInput + column), 4, GL_FLOAT, sizeof(MeshInstance),
          column * sizeof(Vector4));
  }
  Point(BodyInput, 2, GL_FLOAT, sizeof(MeshInstance), offsetof(MeshInstance, Height));
  for (GLuint input = PlaceInput; input <= BodyInput; ++input) glEnableVertexAttribArray(input);
  glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, nullptr,
                          static_cast<GLsizei>(instances.size()));
  // Left on, they would feed later draws from this buffer instead of the inputs' constant values.
  for (GLuint input = PlaceInput; input <= BodyInput; ++input) glDisableVertexAttribArray(input);
}

}  // namespace Zorvan
