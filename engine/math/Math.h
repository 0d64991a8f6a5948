#pragma once

// Small helpers for single numbers. Angles are degrees.
namespace Zorvan::Math {

inline constexpr float Pi = 3.14159265f;
inline constexpr float ToRadians = 0.017453292f;
inline constexpr float ToDegrees = 57.29578f;

constexpr float Clamp01(float value) {
  return value < 0 ? 0 : value > 1 ? 1 : value;
}
// t is held between 0 and 1.
constexpr float Lerp(float from, float to, float t) {
  return from + (to - from) * Clamp01(t);
}
constexpr float LerpUnclamped(float from, float to, float t) {
  return from + (to - from) * t;
}
// Where the value lies between the two, from 0 to 1; 0 when they are one.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}
// From 0 at the first edge to 1 at the second, gently at both.
constexpr float SmoothStep(float edge0, float edge1, float value) {
  const float t = InverseLerp(edge0, edge1, value);
  return t * t * (3 - 2 * t);
}
// Zero counts as positive.
constexpr float Sign(float value) {
  return value < 0 ? -1 : 1;
}

// Equal but for a millionth of the larger one.
bool Approximately(float a, float b);
// Half to even.
int RoundToInt(float value);
// Wrapped into 0 to length, and going back and forth in it.
float Repeat(float value, float length);
float PingPong(float value, float length);
float MoveTowards(float from, float to, float maxStep);
// The short way round, from -180 to 180.
float DeltaAngle(float from, float to);
float LerpAngle(float from, float to, float t);
// A spring that never overshoots and takes about `smoothTime`; the caller keeps its velocity.
float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime);

}  // namespace Zorvan::Math
