/*
 * Turns raw geometry into meshes that can be shared, and builds the plain shapes. AddGrid and
 * AddFace fill a MeshData, and Make hands it to Create, the same gate that geometry from elsewhere
 * goes through. Create refuses faulty data before the constructor runs, so the constructor may use
 * bone numbers as places without a check. A shape is built when it is first asked for and kept
 * until the process ends.
 */
#include "engine/render/Mesh.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/math/Math.h"

namespace Zorvan {

namespace {

struct GridPoint {
  Vector3 Position, Normal;
};

// Seen from its front, u runs to the right and v up.
template <class F>
void AddGrid(MeshData& data, int columns, int rows, F point) {
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column) {
      const Vector2 uv{1.f * column / columns, 1.f * row / rows};
      const GridPoint made = point(uv);
      const auto here = static_cast<std::uint32_t>(data.Positions.size());
      // The vertex one row down, as a row holds columns + 1 points. In the first row the number
      // wraps, but it is not used there. With one column and one row the last vertex is 3 and this
      // is 1, so the triangles are (0, 2, 3) and (0, 3, 1).
      const std::uint32_t below = here - columns - 1;
      data.Positions.push_back(made.Position);
      data.Normals.push_back(made.Normal);
      data.Uvs.push_back(uv);
      if (row == 0 || column == 0) continue;
      data.Indices.insert(data.Indices.end(), {below - 1, here - 1, here, below - 1, here, below});
    }
  }
}

void AddFace(MeshData& data, Vector3 center, Vector3 right, Vector3 up, int cuts = 1) {
  AddGrid(data, cuts, cuts, [&](Vector2 uv) {
    // Up before right, so that the normal points the way the triangles of AddGrid face.
    return GridPoint{center + right * (uv.X - 0.5f) + up * (uv.Y - 0.5f),
                     Vector3::Cross(up, right).Normalized()};
  });
}

// Takes a share of the full circle: 0 is +x, 0.25 is +z.
Vector3 Around(float turn) {
  return {std::cos(turn * 2 * Math::Pi), 0, std::sin(turn * 2 * Math::Pi)};
}

template <class F>
std::shared_ptr<const Mesh> Make(const char* name, F fill) {
  MeshData data{.Name = name};
  fill(data);
  return Mesh::Create(std::move(data));
}

}  // namespace

std::shared_ptr<const Mesh> Mesh::Create(MeshData data) {
  if (const std::string fault = data.Fault(); !fault.empty()) {
    throw std::invalid_argument("mesh \"" + data.Name + "\": " + fault);
  }
  // The constructor is private, so make_shared could not reach it.
  return std::shared_ptr<const Mesh>(new Mesh(std::move(data)));
}

// The bounds are read from the member, since the parameter has been moved from by then. This needs
// _data declared before _bounds.
Mesh::Mesh(MeshData data) : _data(std::move(data)), _bounds(Bounds::Around(_data.Positions)) {
  if (_data.Normals.empty()) _data.RecalculateNormals();
  if (_data.SubMeshes.empty()) {
    _data.SubMeshes = {{0, static_cast<std::uint32_t>(_data.Indices.size())}};
  }
  std::vector<bool> isUsed(_data.BindPoses.size());
  for (const BoneWeights& skin : _data.Skin) {
    for (int i = 0; i < 4; ++i) {
      // The weight is tested first: a slot with weight 0 may hold a bone number beyond BindPoses,
      // which Fault lets pass.
      if (skin.Weights[i] != 0) isUsed[skin.Bones[i]] = true;
    }
  }
  for (std::size_t bone = 0; bone < isUsed.size(); ++bone) {
    if (isUsed[bone]) _usedBones.push_back(static_cast<std::uint16_t>(bone));
  }
}

int Mesh::BlendShapeIndex(std::string_view name) const {
  const auto found = std::ranges::find(_data.BlendShapes, name, &BlendShape::Name);
  return found == _data.BlendShapes.end() ? -1
                                          : static_cast<int>(found - _data.BlendShapes.begin());
}

std::shared_ptr<const Mesh> Mesh::Quad() {
  // A local static is built once, even when several threads ask at the same time.
  static const auto mesh =
      Make("quad", [](MeshData& data) { AddFace(data, {}, Vector3::Right(), Vector3::Up()); });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Plane() {
  static const auto mesh = Make("plane", [](MeshData& data) {
    AddFace(data, {}, {10, 0, 0}, {0, 0, 10}, 4);
  });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Cube() {
  static const auto mesh = Make("cube", [](MeshData& data) {
    for (const Vector3 out : {Vector3::Back(), Vector3::Right(), Vector3::Forward(),
                              Vector3::Left(), Vector3::Up(), Vector3::Down()}) {
      // Any direction at a right angle to the face will do. Cross(up, Cross(out, up)) is then out
      // again, so the normals made by AddFace point outwards.
      const Vector3 up = out.Y == 0 ? Vector3::Up() : Vector3::Forward();
      AddFace(data, out / 2, Vector3::Cross(out, up), up);
    }
  });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Sphere() {
  static const auto mesh = Make("sphere", [](MeshData& data) {
    AddGrid(data, 24, 16, [](Vector2 uv) {
      // v runs from the lower pole to the upper one. The first and last columns share their places
      // but have u 0 and 1, so a texture closes at the seam.
      const Vector3 out =
          (Around(uv.X) * std::sin(uv.Y * Math::Pi)).WithY(-std::cos(uv.Y * Math::Pi));
      return GridPoint{out / 2, out};
    });
  });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Cylinder() {
  static const auto mesh = Make("cylinder", [](MeshData& data) {
    AddGrid(data, 24, 1, [](Vector2 uv) {
      return GridPoint{(Around(uv.X) / 2).WithY(uv.Y - 0.5f), Around(uv.X)};
    });
    for (const float side : {-1.f, 1.f}) {
      AddGrid(data, 24, 1, [side](Vector2 uv) {
        // Around the top v rises towards the middle, around the bottom towards the rim. That turns
        // the triangles over, so both lids face outwards.
        const float radius = (side > 0 ? 1 - uv.Y : uv.Y) / 2;
        return GridPoint{(Around(uv.X) * radius).WithY(side / 2), {0, side, 0}};
      });
    }
  });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Beam() {
  static const auto mesh = Make("beam", [](MeshData& data) {
    AddFace(data, {0, 0, 0.25f}, {0.86f, 0, 0}, {0, 0, 0.5f});
    AddFace(data, {0, 0, 0.25f}, {0, 0.4f, 0}, {0, 0, 0.5f});
  });
  return mesh;
}

std::shared_ptr<const Mesh> Mesh::Shape(std::string_view name) {
  if (name == "quad") return Quad();
  if (name == "plane") return Plane();
  if (name == "cube") return Cube();
  if (name == "sphere") return Sphere();
  if (name == "cylinder") return Cylinder();
  if (name == "beam") return Beam();
  return nullptr;
}

}  // namespace Zorvan
