/*
 * Replaces the mesh of a draw by ribbons in world space, built for one viewpoint. Caster takes the
 * axes from the draw's matrix and the shape of the fan from its look. It lays a strip five points
 * wide along each line and, if there is haze, a sheet between neighbouring lines. As the strips
 * are turned to the eye, the result suits no other viewpoint and must be cast anew for each.
 */
#include "engine/render/frame/Beams.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"

namespace Zorvan::Beams {

namespace {

// In degrees to either side, at a Band of 1.
constexpr float WidestHalfFan = 60;
constexpr int StepsOfABend = 8;

// From one edge to the other: where, and how bright.
constexpr std::pair<float, float> Profile[] = {{-1, 0}, {-.5f, .3f}, {0, 1}, {.5f, .3f}, {1, 0}};
constexpr int Across = static_cast<int>(std::size(Profile));

class Caster {
 public:
  // The axes are halved, so a ray straight ahead is half as long as the matrix's z axis.
  Caster(const MeshDraw& draw, const Viewpoint& from)
      : _look(*draw.Look),
        _beam(_look.Beam),
        _from(from),
        _origin(draw.Place.Column(3).Xyz()),
        _right(draw.Place.Column(0).Xyz() / 2),
        _up(draw.Place.Column(1).Xyz() / 2),
        _ahead(draw.Place.Column(2).Xyz() / 2),
        // A metre away, in metres.
        _pixel(2 / (std::abs(from.Projection(1, 1)) * from.Height)) {}

  MeshData Cast() {
    for (int line = 0; line < _beam.Lines; ++line) AddRay(AngleOf(line));
    for (int line = 0; _beam.Haze > 0 && line + 1 < _beam.Lines; ++line) {
      AddHaze(AngleOf(line), AngleOf(line + 1));
    }
    return std::move(_data);
  }

 private:
  // Spreads the lines evenly: five lie at -1, -0.5, 0, 0.5 and 1 of the half fan, and a single one
  // goes straight ahead.
  float AngleOf(int line) const {
    const float place = _beam.Lines > 1 ? 2.f * line / (_beam.Lines - 1) - 1 : 0;
    return place * _beam.Band * WidestHalfFan * Math::ToRadians;
  }

  // The bend grows with the square of the way: at half of it, a quarter of Bend is reached.
  Vector3 PointAt(float angle, float share) const {
    const Vector3 way = _ahead * std::cos(angle) + _right * std::sin(angle);
    return _origin + way * share + _up * (_beam.Bend * share * share);
  }

  Color ColorAt(float share, float strength) const {
    const Vector4 mixed = _look.Values.Inner + (_look.Values.Outer - _look.Values.Inner) * share;
    return {mixed.X, mixed.Y, mixed.Z, Math::Clamp01(mixed.W * strength)};
  }

  void AddRay(float angle) {
    // Colours are linear between two rows of points. A plain ray needs just its ends, the squared
    // loss three steps, and a bend enough to look round.
    const int steps = _beam.Bend != 0 ? StepsOfABend : _beam.Loss > 0 ? 3 : 1;
    const auto first = static_cast<std::uint32_t>(_data.Positions.size());
    for (int step = 0; step <= steps; ++step) {
      const float share = static_cast<float>(step) / steps;
      const Vector3 place = PointAt(angle, share);
      // The direction comes from a point slightly further on, which also works at the last step,
      // where the share goes beyond 1.
      const Vector3 along = PointAt(angle, share + .01f) - place, toEye = _from.Eye - place;
      // Who looks along a ray sees a dot.
      Vector3 side = Vector3::Cross(along, toEye);
      // The cross product is close to zero then and has no usable direction, so the view's own x
      // axis takes its place.
      side = side.SqrLength() > 1e-12f ? side.Normalized() : _from.View.Row(0).Xyz();
      // One and a half pixels at this distance. A slimmer ray is drawn that wide but dimmer, so
      // that it does not flicker: a half width of 1 mm where `thin` is 4 mm is drawn with 4 mm at
      // a quarter of the strength. Rays also fade out between 2 and 0.2 from the eye.
      const float distance = toEye.Length(), thin = 1.5f * _pixel * distance;
      const float half = Math::Lerp(_beam.Width, _beam.EndWidth, share) / 2;
      const float kept = 1 - _beam.Loss * share;
      const float strength =
          kept * kept * std::min(half / thin, 1.f) * Math::SmoothStep(.2f, 2, distance);
      for (const auto& [at, brightness] : Profile) {
        Add(place + side * (at * std::max(half, thin)), ColorAt(share, strength * brightness));
      }
    }
    for (int step = 0; step < steps; ++step) {
      for (int strip = 0; strip + 1 < Across; ++strip) {
        // Points lie in rows of five, so `corner + Across` is the same place one row on.
        const std::uint32_t corner = first + step * Across + strip;
        for (const std::uint32_t next : {0, 1, Across, 1, Across + 1, Across}) {
          _data.Indices.push_back(corner + next);
        }
      }
    }
  }

  void AddHaze(float from, float to) {
    // Haze falls with the square of what is left, so even a straight sheet needs a row in the
    // middle, where a quarter remains.
    const int steps = _beam.Bend != 0 ? StepsOfABend : 2;
    const auto first = static_cast<std::uint32_t>(_data.Positions.size());
    for (int step = 0; step <= steps; ++step) {
      const float share = static_cast<float>(step) / steps;
      const Color color = ColorAt(share, _beam.Haze * (1 - share) * (1 - share));
      Add(PointAt(from, share), color);
      Add(PointAt(to, share), color);
    }
    for (int step = 0; step < steps; ++step) {
      for (const std::uint32_t next : {0, 1, 2, 1, 3, 2})
        _data.Indices.push_back(first + 2 * step + next);
    }
  }

  void Add(Vector3 place, const Color& color) {
    _data.Positions.push_back(place);
    _data.Normals.push_back(Vector3::Up());
    _data.Colors.push_back(color.To32());
  }

  const Look& _look;
  const BeamShape& _beam;
  const Viewpoint& _from;
  const Vector3 _origin, _right, _up, _ahead;
  const float _pixel;
  MeshData _data;
};

}  // namespace

void Cast(MeshDraw& draw, const Viewpoint& from) {
  // Caster reads the old place, so this must come before the resets below. The new points are
  // already in the world, and the old range and pose belong to the mesh that is replaced.
  draw.Mesh = Mesh::Create(Caster(draw, from).Cast());
  draw.Range = draw.Mesh->Data().SubMeshes[0];
  draw.Place = {};
  draw.Pose = {};
}

}  // namespace Zorvan::Beams
