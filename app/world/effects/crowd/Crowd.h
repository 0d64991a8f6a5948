#pragma once

#include <cstdint>
#include <string_view>
#include <utility>

#include "engine/graphics/Vector2.h"
#include "engine/math/Matrix4.h"

namespace Zorvan {

// Two whole numbers, written "x,y".
struct IntPair {
  int X = 0;
  int Y = 0;

  bool operator==(const IntPair&) const = default;
};

bool ReadTuned(std::string_view text, IntPair& value);

// Where the bodies of an audience stand: a grid of blocks, each a grid of stands. Pairs are along x
// and z. The same seeds give the same crowd on every device.
struct Crowd {
  struct Coordinates {
    IntPair Block, Stand;
  };
  struct Block {
    Vector2 Size, Center;
  };

  static Crowd Default() { return {}; }

  int BlockStandCount() const;
  int WholeStandCount() const;
  Coordinates GetCoordinatesFromIndex(int index) const;
  Vector2 GetPositionOnPlane(IntPair block, IntPair stand) const;
  Block GetBlock(IntPair block) const;
  Matrix4 GetBodyMatrix(Vector2 pos, const Matrix4& xform, float time, float scaleBias,
                        std::uint32_t seed) const;
  float GetBodyScaleBias(std::uint32_t seed) const;
  float GetBodyRadianOffset(std::uint32_t seed) const;

  IntPair standInBlock{5, 4};
  Vector2 standPitch{0.1f, 0.2f};
  IntPair blockCount{2, 2};
  Vector2 blockMargine{0.5f, 1.5f};
  float meshHeight = 1;
  Vector3 unitScale = Vector3::One();
  float unitScaleBiasRange = 0.1f;
  // As a share of the pitch.
  float standPosRange = 0.2f;
  Vector3 standOffset;
  float rotationOffset = 0;
};

}  // namespace Zorvan
