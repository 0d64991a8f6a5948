#pragma once

#include <cmath>
#include <cstdint>

#include "engine/animation/AnimationClip.h"
#include "engine/math/Matrix4.h"

// What the reader and the writer of binary glTF both know.
namespace Zorvan::Glb {

inline constexpr std::uint32_t Magic = 0x46546c67, JsonChunk = 0x4e4f534a, BinaryChunk = 0x004e4942;

enum ComponentType {
  Int8 = 5120,
  UInt8 = 5121,
  Int16 = 5122,
  UInt16 = 5123,
  UInt32 = 5125,
  Float = 5126
};

constexpr const char* TypeOfWidth(int width) {
  constexpr const char* types[] = {"SCALAR", "VEC2", "VEC3", "VEC4"};
  return width == 16 ? "MAT4" : types[width - 1];
}

// In the order of TrackKind.
inline constexpr const char* TrackTargets[] = {"translation", "rotation", "scale", "weights"};

// Between the file's space and ours, either way.
constexpr Vector3 Mirrored(Vector3 v) {
  return {-v.X, v.Y, v.Z};
}
constexpr Quaternion Mirrored(Quaternion q) {
  return {q.X, -q.Y, -q.Z, q.W};
}
constexpr Matrix4 Mirrored(Matrix4 m) {
  for (int i = 1; i < 4; ++i) {
    m(0, i) = -m(0, i);
    m(i, 0) = -m(i, 0);
  }
  return m;
}
inline void Mirror(AnimationTrack& track) {
  for (std::size_t i = 0; i + track.Width() <= track.Values.size(); i += track.Width()) {
    float* key = &track.Values[i];
    if (track.Kind == TrackKind::Position) key[0] = -key[0];
    if (track.Kind == TrackKind::Rotation) key[1] = -key[1], key[2] = -key[2];
  }
}

// The file's colours are linear.
inline float GammaToLinear(float value) {
  return value <= 0.04045f ? value / 12.92f : std::pow((value + 0.055f) / 1.055f, 2.4f);
}

}  // namespace Zorvan::Glb
