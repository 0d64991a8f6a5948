/*
 * Turns a body's index into its block and stand, those into a place on the plane, and a seed into
 * small differences between bodies. Nothing is stored between calls, so a body's values depend
 * only on the layout and the arguments, and bodies can be worked out in any order.
 */
#include "app/world/effects/crowd/Crowd.h"

#include <algorithm>
#include <bit>
#include <stdexcept>

#include "engine/assets/ReadTuned.h"

namespace Zorvan {

namespace {

// More than any hall holds: a count beyond it is a faulty file.
constexpr std::int64_t MostBodies = 10000;

// From 0 up to 1, after so many steps of the generator.
float RandomAfter(int steps, std::uint32_t state) {
  // Xorshift: a state of 0 stays 0, so that seed yields 0 after any number of steps.
  for (; steps > 0; --steps) {
    state ^= state << 13;
    state ^= state >> 17;
    state ^= state << 5;
  }
  // The top 23 bits become the fraction of a float from 1 up to 2, hence the 1 taken off.
  return std::bit_cast<float>(0x3f800000 | state >> 9) - 1;
}

int Product(std::int64_t a, std::int64_t b) {
  // Multiplied in 64 bits so that two large ints can't overflow before the check. Negative counts
  // are taken as 0, which makes an empty crowd.
  const std::int64_t product = std::max<std::int64_t>(a, 0) * std::max<std::int64_t>(b, 0);
  if (product > MostBodies) throw std::length_error("the crowd has too many bodies");
  return static_cast<int>(product);
}

Vector2 VectorOf(IntPair pair) {
  return Vector2(pair.X, pair.Y);
}

}  // namespace

bool ReadTuned(std::string_view text, IntPair& value) {
  const std::vector<std::string_view> parts = SplitTuned(text, ',');
  return parts.size() == 2 && ReadTuned(parts[0], value.X) && ReadTuned(parts[1], value.Y);
}

int Crowd::BlockStandCount() const {
  return Product(standInBlock.X, standInBlock.Y);
}

int Crowd::WholeStandCount() const {
  return Product(BlockStandCount(), Product(blockCount.X, blockCount.Y));
}

Crowd::Coordinates Crowd::GetCoordinatesFromIndex(int index) const {
  // Needs at least one stand in a block and one block along x, or it divides by 0. By default a
  // block has 20 stands, so index 27 is stand 7 of block 1: block (1, 0), stand (2, 1).
  const int block = index / BlockStandCount(), stand = index % BlockStandCount();
  return {{block % blockCount.X, block / blockCount.X},
          {stand % standInBlock.X, stand / standInBlock.X}};
}

Vector2 Crowd::GetPositionOnPlane(IntPair block, IntPair stand) const {
  // The half pitch puts a body in the middle of its stand. For block (1, 0) and stand (2, 1) the
  // default x is 0.05 + 0.2 + (0.5 + 0.5) = 1.25.
  return standPitch * 0.5f + standPitch * VectorOf(stand) +
         (blockMargine + standPitch * VectorOf(standInBlock)) * VectorOf(block);
}

Crowd::Block Crowd::GetBlock(IntPair block) const {
  const Vector2 size = standPitch * VectorOf(standInBlock);
  return {size, size * 0.5f + (blockMargine + size) * VectorOf(block)};
}

Matrix4 Crowd::GetBodyMatrix(Vector2 pos, const Matrix4& xform, float time, float scaleBias,
                             std::uint32_t seed) const {
  const auto stray = [&](int steps) {
    return RandomAfter(steps, seed) * 2 * standPosRange - standPosRange;
  };
  // The stray is a share of the pitch either way, by default up to 0.02 along x. Half the scaled
  // height lifts a mesh centred on its origin until its feet touch the ground.
  const Vector3 place{pos.X + standPitch.X * stray(5), meshHeight * unitScale.Y * scaleBias * 0.5f,
                      pos.Y + standPitch.Y * stray(6)};
  return xform * Matrix4::TRS(standOffset + place, Quaternion::FromEuler({0, rotationOffset, 0}));
}

float Crowd::GetBodyScaleBias(std::uint32_t seed) const {
  // With the default range of 0.1 this runs from 0.9 up to 1.1.
  return RandomAfter(5, seed) * 2 * unitScaleBiasRange - unitScaleBiasRange + 1;
}

float Crowd::GetBodyRadianOffset(std::uint32_t seed) const {
  return RandomAfter(5, seed) * 6.2831855f;
}

}  // namespace Zorvan
