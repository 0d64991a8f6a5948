#include "studio/kit/Baker.h"

#include <algorithm>
#include <array>

#include "studio/frame/Parallel.h"

namespace Zorvan::Studio {

namespace {

constexpr int Rays = 24;

// What a lamp in the open air keeps of its range, and how its light gathers in a pool.
constexpr float PoolRange = .82f, PoolPower = 2.3f, PoolEdge = .9f;

const std::array<Vector3, Rays> Spread = [] {
  std::array<Vector3, Rays> all;
  for (int i = 0; i < Rays; ++i) {
    const float y = 1 - (2 * i + 1.f) / Rays;
    all[i] = (Toward(i * 137.5f, std::sqrt(1 - y * y)) + Vector3{0, y, 0}) * .98f;
  }
  return all;
}();

// Wires and rails would only speckle what is near them.
std::vector<Tracer::Triangle> Occluders(const Kit& kit, float thinnest) {
  std::vector<Tracer::Triangle> triangles;
  for (int index = 0; index < std::ssize(kit.Patches); ++index) {
    const Patch& whole = kit.Patches[index];
    if (whole.Finish != Finish::Matt || whole.Reach == Reach::Far) continue;
    if (whole.Reach == Reach::Backdrop || whole.Points[0].Glow == 1) continue;
    const Patch patch = whole.Thinned({.Distance = thinnest / 20, .Shade = 1});
    const std::vector<int> corners = patch.Triangles();
    for (std::size_t i = 0; i < corners.size(); i += 3) {
      const Vector3 corner = patch.Points[corners[i]].Position;
      const Vector3 second = patch.Points[corners[i + 1]].Position - corner;
      const Vector3 third = patch.Points[corners[i + 2]].Position - corner;
      const float longest = std::max(second.Length(), third.Length());
      if (Vector3::Cross(second, third).Length() > thinnest * longest) {
        triangles.push_back({corner, second, third, index});
      }
    }
  }
  return triangles;
}

// A point on an edge often lies exactly in the face of a neighbour; a little way in it does not.
Vector3 Inset(const Patch& patch, int column, int row, float by) {
  const Vector3 here = patch.At(column, row).Position;
  const auto toward = [&](int otherColumn, int otherRow) {
    const Vector3 way = patch.At(otherColumn, otherRow).Position - here;
    return way.Normalized() * std::min(by, way.Length() / 2);
  };
  const auto inward = [](int line, int last) {
    return line == 0 ? 1 : line == last ? last - 1 : line;
  };
  return here + toward(inward(column, patch.Columns), row) +
         toward(column, inward(row, patch.Rows));
}

}  // namespace

Baker::Baker(const Kit& kit, float reach, bool isOpenAir)
    : _lamps(kit.Lamps),
      _reach(reach),
      _isOpenAir(isOpenAir),
      _tracer(Occluders(kit, reach / 90)) {
  if (!isOpenAir) return;
  for (Kit::Lamplight& lamp : _lamps) lamp.Range *= PoolRange;
}

void Baker::Bake(Kit& kit) const {
  ForEachInParallel(kit.Patches.size(), [&](std::size_t index) {
    Patch& patch = kit.Patches[index];
    if (patch.Reach == Reach::Backdrop || patch.Finish == Finish::Light) return;
    if (IsCovered(patch, static_cast<int>(index))) return patch.Points.clear();
    // A leaf is lit as a part of its crown.
    const float lift = _reach / (patch.Finish == Finish::CutOut ? 40 : 100);
    for (int row = 0; row <= patch.Rows; ++row) {
      for (int column = 0; column <= patch.Columns; ++column) {
        Point& point = patch.At(column, row);
        const Vector3 start = Inset(patch, column, row, _reach / 400) + point.Normal * lift;
        const Light light = LightAt(start, point.Normal);
        point.Open = light.Open;
        point.Lamplight = light.Lamplight;
        // A plain face with nothing but corners would be as dark as they are all over.
        if (patch.Picture != 0 || std::min(patch.Columns, patch.Rows) > 1 || light.Open > .8f)
          continue;
        const Vector3 within = Inset(patch, column, row, _reach / 8) + point.Normal * lift;
        point.Open = (light.Open + 2 * LightAt(within, point.Normal).Open) / 3;
      }
    }
  });
  std::erase_if(kit.Patches, [](const Patch& patch) { return patch.Points.empty(); });
}

// Whether each cell's corners and middle touch another face, or lie within something.
bool Baker::IsCovered(const Patch& patch, int index) const {
  if (patch.Finish != Finish::Matt || patch.Part != 0) return false;
  const auto isCovered = [&](Vector3 position, Vector3 normal) {
    const auto hit = _tracer.Cast(position - normal * .004f, normal, _reach, index);
    if (hit && hit->IsFront) return hit->Distance < .008f;
    return hit && LightAt(position + normal * .002f, normal).IsBuried;
  };
  for (int row = 0; row <= patch.Rows; ++row) {
    for (int column = 0; column <= patch.Columns; ++column) {
      const Point& point = patch.At(column, row);
      if (!isCovered(Inset(patch, column, row, .01f), point.Normal)) return false;
      if (row == 0 || column == 0) continue;
      const Vector3 middle = (point.Position + patch.At(column - 1, row - 1).Position) / 2;
      if (!isCovered(middle, point.Normal)) return false;
    }
  }
  return true;
}

Baker::Light Baker::LightAt(Vector3 position, Vector3 normal) const {
  float open = 0;
  int fromWithin = 0;
  // The normal plus an even spread over the sphere gives a cosine-weighted hemisphere.
  for (const Vector3 spread : Spread) {
    const auto hit = _tracer.Cast(position, (normal + spread).Normalized(), _reach);
    const float share = hit ? hit->Distance / _reach : 1;
    const bool isWithin = hit && !hit->IsFront;
    fromWithin += isWithin;
    // A buried point stands for the corner next to what buries it, and must not blacken its face.
    open += isWithin ? std::max(share, .65f) : share * (.4f + .6f * share);
  }
  open /= Rays;
  return {LamplightAt(position, normal, open), open, fromWithin >= Rays - 2};
}

Vector3 Baker::LamplightAt(Vector3 position, Vector3 normal, float open) const {
  Vector3 light;
  for (const Kit::Lamplight& lamp : _lamps) {
    const Vector3 offset = lamp.Position - position;
    if (Vector3::Dot(offset, offset) >= lamp.Range * lamp.Range) continue;
    const float distance = offset.Length() + 1e-4f, fade = 1 - distance / lamp.Range;
    const Vector3 way = offset / distance;
    float direct = normal == Vector3{} ? .5f : std::max(Vector3::Dot(normal, way), 0.f);
    // A lamp's own housing casts no shadow.
    const float clear = distance - lamp.Range / 10;
    if (direct > 0 && clear > 0) {
      if (const auto hit = _tracer.Cast(position, way, clear)) direct *= hit->IsFront ? .15f : .6f;
    }
    light = light + lamp.Colour * (fade * fade * (direct * .7f + open * .3f));
  }
  if (!_isOpenAir) return light;
  const float strength = std::max({light.X, light.Y, light.Z});
  return light * (PoolPower * strength / (strength + PoolEdge));
}

}  // namespace Zorvan::Studio
