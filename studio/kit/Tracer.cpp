/*
 * Sorts triangles into a binary tree of boxes once, then casts rays through it. The constructor
 * starts with one branch over all triangles, and Split() reorders them in place so that every
 * branch owns an unbroken range. Cast() walks the tree with a stack of its own, skips boxes the
 * ray misses and shortens its reach with each hit. It changes no member, so the tree stays as the
 * constructor left it.
 */
#include "studio/kit/Tracer.h"

#include <algorithm>
#include <span>

namespace Zorvan::Studio {

namespace {

constexpr float Far = 1e30f;
// Where two things touch, a ray from within the one meets that one first.
constexpr float BackLead = .0005f;

Vector3 MiddleOf(const Tracer::Triangle& triangle) {
  return triangle.Corner + (triangle.ToSecond + triangle.ToThird) / 3;
}

// Solves for the two edge shares u and v and for the distance, which counts in lengths of
// `direction`. The front is the side to which ToSecond x ToThird points. Rays almost parallel to
// the triangle miss it.
std::optional<Tracer::Hit> Meet(const Tracer::Triangle& triangle, Vector3 from, Vector3 direction) {
  const Vector3 across = Vector3::Cross(direction, triangle.ToThird);
  const float facing = Vector3::Dot(triangle.ToSecond, across);
  if (std::abs(facing) < 1e-12f) return {};
  const Vector3 offset = from - triangle.Corner;
  const float u = Vector3::Dot(offset, across) / facing;
  if (u < 0 || u > 1) return {};
  const Vector3 up = Vector3::Cross(offset, triangle.ToSecond);
  const float v = Vector3::Dot(direction, up) / facing;
  if (v < 0 || u + v > 1) return {};
  const float lead = facing > 0 ? 0 : BackLead;
  return Tracer::Hit{Vector3::Dot(triangle.ToThird, up) / facing - lead, facing > 0,
                     triangle.Owner};
}

}  // namespace

Tracer::Tracer(std::vector<Triangle> triangles) : _triangles(std::move(triangles)) {
  if (_triangles.empty()) return;
  _branches.push_back({{}, {}, 0, static_cast<int>(_triangles.size())});
  // Split() appends to the list this loop runs over, so the size is read anew each time and
  // children get their turn later.
  for (int index = 0; index < std::ssize(_branches); ++index) Split(index);
}

void Tracer::Split(int index) {
  const int first = _branches[index].First, count = _branches[index].Count;
  const auto own = std::span(_triangles).subspan(first, count);
  Vector3 low{Far, Far, Far}, high = -low, lowMiddle = low, highMiddle = high;
  for (const Triangle& triangle : own) {
    for (const Vector3 edge : {Vector3{}, triangle.ToSecond, triangle.ToThird}) {
      low = Vector3::Min(low, triangle.Corner + edge);
      high = Vector3::Max(high, triangle.Corner + edge);
    }
    lowMiddle = Vector3::Min(lowMiddle, MiddleOf(triangle));
    highMiddle = Vector3::Max(highMiddle, MiddleOf(triangle));
  }
  // Written by index, as the pushes below may move the list and leave a reference dangling.
  _branches[index] = {low, high, first, count};
  if (count <= 4) return;

  const Vector3 size = highMiddle - lowMiddle;
  const auto axis = size.X > std::max(size.Y, size.Z) ? &Vector3::X
                    : size.Y > size.Z                 ? &Vector3::Y
                                                      : &Vector3::Z;
  // The box spans whole triangles, but the cut goes by their middles: at 0, 1, 2, 3 and 10 it
  // falls at 5 and parts four from one.
  const float cut = (lowMiddle + highMiddle).*axis / 2;
  const auto upper = std::partition(own.begin(), own.end(), [&](const Triangle& triangle) {
    return MiddleOf(triangle).*axis < cut;
  });
  const int lower = static_cast<int>(upper - own.begin());
  // Middles that coincide cannot be parted; such a branch stays a leaf, even with more than four
  // triangles.
  if (lower == 0 || lower == count) return;
  // The size is taken before the pushes, so it is the place of the first child, with the second
  // right after it. A Count of 0 marks the branch as split.
  _branches[index] = {low, high, static_cast<int>(_branches.size()), 0};
  _branches.push_back({{}, {}, first, lower});
  _branches.push_back({{}, {}, first + lower, count - lower});
}

std::optional<Tracer::Hit> Tracer::Cast(Vector3 from, Vector3 direction, float reach,
                                        int ignored) const {
  // A direction along an axis has zeros in it; 1e-9 in their place keeps the box test finite.
  const auto inverse = [](float value) { return 1 / (std::abs(value) < 1e-9f ? 1e-9f : value); };
  const Vector3 pace{inverse(direction.X), inverse(direction.Y), inverse(direction.Z)};
  std::optional<Hit> nearest;
  // No tree gets as deep: each cut halves a float.
  int open[512];
  int size = _branches.empty() ? 0 : 1;
  open[0] = 0;
  while (size > 0) {
    const Branch& branch = _branches[open[--size]];
    const Vector3 a = Vector3::Scale(branch.Low - from, pace);
    const Vector3 b = Vector3::Scale(branch.High - from, pace);
    const Vector3 in = Vector3::Min(a, b), out = Vector3::Max(a, b);
    // The ray is in the box from the last entry to the first exit. The 0 drops boxes behind the
    // start. BackLead widens the reach because a back side just beyond it is reported that much
    // nearer and may still count.
    if (std::max(std::max(in.X, in.Y), std::max(in.Z, 0.f)) >
        std::min(std::min(out.X, out.Y), std::min(out.Z, reach + BackLead))) {
      continue;
    }
    if (branch.Count == 0) {
      open[size++] = branch.First;
      open[size++] = branch.First + 1;
      continue;
    }
    for (const Triangle& triangle : std::span(_triangles).subspan(branch.First, branch.Count)) {
      const auto hit = Meet(triangle, from, direction);
      // A back side nearer than BackLead comes out at or below 0 and is passed over. Of two equal
      // distances the first one found stays.
      if (!hit || hit->Distance <= 0 || hit->Distance >= reach || hit->Owner == ignored) continue;
      nearest = hit;
      reach = hit->Distance;
    }
  }
  return nearest;
}

}  // namespace Zorvan::Studio
