/*
 * Builds the kit's shapes by handing `Grid` a function that gives a position and a normal for a
 * column and a row. Columns run from left to right and rows upward as seen from the front, so that
 * the cross product of up and right points outward. Richer shapes lean on simpler ones: a drum is
 * a lathe, a ball an egg and a rod a sweep.
 */
#include <algorithm>

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

namespace {

// Where a side of a box is cut, from one edge to the other.
std::vector<float> CutsAcross(float half, float bevel, int count) {
  // Half .5 with bevel .1 and count 2 gives -.5, -.4, 0, .4, .5: the outer strips become the round
  // edges.
  std::vector<float> cuts;
  if (bevel > 0) cuts.push_back(-half);
  for (int i = 0; i <= count; ++i)
    cuts.push_back(std::max(half - bevel, 0.f) * (2.f * i / count - 1));
  if (bevel > 0) cuts.push_back(half);
  return cuts;
}

float Along(Vector3 size, Vector3 axis) {
  return std::abs(Vector3::Dot(size, axis));
}

Vector3 AnyDirection(Dice& roll) {
  // An even draw of the height and one of the yaw spread the directions evenly, since bands of
  // equal height on a ball have equal area.
  const float y = roll(-1, 1);
  return Toward(roll(0, 360), std::sqrt(1 - y * y)) + Vector3{0, y, 0};
}

// A golden angle on each time, from the top down.
Vector3 EvenDirection(int number, int count) {
  const float y = 1 - (2 * number + 1.f) / count;
  return Toward(number * 137.5f, std::sqrt(1 - y * y)) + Vector3{0, y, 0};
}

}  // namespace

void Kit::Quad(Vector3 corner, Vector3 right, Vector3 up, Paint paint, const Picture& picture) {
  const int columns = CutsOf(right.Length()), rows = CutsOf(up.Length());
  Grid(columns, rows, paint, picture, [&](int i, int j) {
    return Sample{corner + right * (1.f * i / columns) + up * (1.f * j / rows),
                  Vector3::Cross(up, right)};
  });
}

void Kit::Tiled(Vector3 corner, Vector3 right, Vector3 up, float tile, Paint paint,
                const Picture& picture) {
  const float columns = std::max(1.f, std::round(right.Length() / tile));
  // `tile` is a width, and the picture's proportions give the height: an `up` of 2 with tile 1 and
  // a picture twice as wide as high makes 4 rows. Rounding to whole tiles stretches or squeezes
  // them a little.
  const float rows = std::max(1.f, std::round(up.Length() / tile * picture.Width / picture.Height));
  for (float j = 0; j < rows; ++j) {
    for (float i = 0; i < columns; ++i) {
      Quad(corner + right * (i / columns) + up * (j / rows), right / columns, up / rows, paint,
           picture);
    }
  }
}

void Kit::Panel(Vector3 foot, Vector2 size, Paint paint, const Picture& picture) {
  Quad(foot + Vector3{size.X / 2, 0, 0}, {-size.X, 0, 0}, {0, size.Y, 0}, paint, picture);
}

void Kit::Mat(Vector3 center, Vector2 size, Paint paint, const Picture& picture) {
  Quad(center - Vector3{size.X, 0, size.Y} / 2, {size.X, 0, 0}, {0, 0, size.Y}, paint, picture);
}

void Kit::Triangle(Vector3 left, Vector3 right, Vector3 top, Paint paint) {
  Grid(1, 1, paint, {}, [&](int i, int j) {
    return Sample{j ? top : i ? right : left, Vector3::Cross(top - left, right - left)};
  });
}

void Kit::Box(Vector3 foot, Vector3 size, Paint paint, float bevel) {
  constexpr Vector3 x = Vector3::Right(), y = Vector3::Up(), z = Vector3::Forward();
  constexpr std::pair<Vector3, Vector3> faces[] = {{x, y},  {-x, y}, {z, y},
                                                   {-z, y}, {x, z},  {x, -z}};
  const Vector3 half = size / 2;
  // A bevel beyond half the thinnest side is cut back, or the core would turn inside out.
  bevel = std::min({bevel, half.X, half.Y, half.Z});
  const Vector3 core = half - Vector3::One() * bevel;
  for (const auto& [right, up] : faces) {
    const Vector3 out = Vector3::Cross(up, right);
    const auto across = CutsAcross(Along(half, right), bevel, CutsOf(Along(size, right)));
    const auto upward = CutsAcross(Along(half, up), bevel, CutsOf(Along(size, up)));
    Grid(std::ssize(across) - 1, std::ssize(upward) - 1, paint, {}, [&](int i, int j) {
      const Vector3 point = out * Along(half, out) + right * across[i] + up * upward[j];
      const Vector3 inner{std::clamp(point.X, -core.X, core.X),
                          std::clamp(point.Y, -core.Y, core.Y),
                          std::clamp(point.Z, -core.Z, core.Z)};
      // The point on the sharp box is drawn onto a ball around the nearest point of the core. A
      // flat stretch gets the face's own normal, an edge one at 45 degrees and a corner the
      // diagonal, so neighbouring faces meet with the same points and normals. Without a bevel the
      // difference is zero and has no direction, hence `out`.
      const Vector3 normal = bevel > 0 ? (point - inner).Normalized() : out;
      return Sample{foot + y * half.Y + inner + normal * bevel, normal};
    });
  }
}

void Kit::Extrude(Vector3 origin, const std::vector<Vector2>& outline, float width, Paint paint) {
  const int count = std::ssize(outline);
  const auto at = [&](int i, float x) {
    return origin + Vector3{x, outline[i % count].Y, outline[i % count].X};
  };
  for (int i = 0; i < count; ++i) {
    Quad(at(i, -width / 2), {width, 0, 0}, at(i + 1, 0) - at(i, 0), paint);
  }
  for (const float side : {-1, 1}) {
    Grid(count - 2, 1, paint, {}, [&](int i, int j) {
      // A fan: the upper row stays at corner 0 while the lower one passes the others, which is why
      // the outline has to be convex. The two ends pass them in opposite orders, so that both face
      // outward.
      const int corner = j ? 0 : side > 0 ? count - 1 - i : i + 1;
      return Sample{at(corner, side * width / 2), {side, 0, 0}};
    });
  }
}

void Kit::Lathe(Vector3 foot, const std::vector<Vector2>& profile, Paint paint, int sides,
                float arc) {
  const auto way = [&](int segment) {
    const Vector2 step = profile[segment + 1] - profile[segment];
    return step / step.Length();
  };
  const int last = std::ssize(profile) - 1;
  // Gentle turns share a patch. Two unit steps add up to 2 cos(half the turn), so 1.78 splits at
  // turns above about 54 degrees; a drum's right angles give 1.41 and make three patches. The ring
  // at a crease belongs to both patches and gets a normal in each. Successive profile points must
  // differ, or a step has no length.
  for (int first = 0, end = 1; first < last; first = end++) {
    while (end < last && (way(end - 1) + way(end)).Length() > 1.78f) ++end;
    Grid(sides, end - first, paint, {}, [&](int i, int j) {
      const int ring = first + j;
      const Vector2 along = way(std::max(ring - 1, first)) + way(std::min(ring, end - 1));
      const Vector3 out = Toward(arc * (.5f - 1.f * i / sides));
      return Sample{foot + out * profile[ring].X + Vector3{0, profile[ring].Y, 0},
                    out * along.Y - Vector3{0, along.X, 0}};
    });
  }
}

void Kit::Drum(Vector3 foot, float radius, float height, Paint paint, int sides) {
  Lathe(foot, {{0, 0}, {radius, 0}, {radius, height}, {0, height}}, paint, sides);
}

void Kit::Ball(Vector3 center, float radius, Paint paint, int sides) {
  Egg(center, Vector3::One() * radius, paint, sides);
}

void Kit::Egg(Vector3 center, Vector3 radii, Paint paint, int sides, const Picture& picture) {
  const int rows = std::max(2, sides * 2 / 3);
  Grid(sides, rows, paint, picture, [&](int i, int j) {
    const float up = 180.f * j / rows;
    // Starting at yaw 180 puts the seam at the back, so that a picture's middle faces +z.
    const Vector3 out = Toward(180 - 360.f * i / sides, Sin(up)) - Vector3{0, Cos(up), 0};
    return Sample{center + Vector3::Scale(out, radii),
                  {out.X / radii.X, out.Y / radii.Y, out.Z / radii.Z}};
  });
}

void Kit::Rod(Vector3 from, Vector3 to, float radius, Paint paint, int sides) {
  Sweep([&](float t) { return Vector3::Lerp(from, to, t); }, radius, paint,
        CutsOf(Vector3::Distance(from, to)), sides);
}

void Kit::Sweep(const Path& path, float radius, Paint paint, int steps, int sides) {
  Sweep(
      path, [radius](float) { return radius; }, paint, steps, sides);
}

void Kit::Sweep(const Path& path, const std::function<float(float)>& radius, Paint paint, int steps,
                int sides) {
  Vector3 side{.8f, .1f, .59f};  // carried from ring to ring, so that the tube does not twist
  Grid(sides, steps, paint, {}, [&](int i, int j) {
    const float t = 1.f * j / steps, before = std::max(t - .02f, 0.f),
                after = std::min(t + .02f, 1.f);
    const Vector3 step = path(after) - path(before), along = step / step.Length();
    // Takes from the last side its share along the path. This relies on `Grid` asking ring after
    // ring from the start; within a ring the repeat changes nothing. The path has to move between
    // `before` and `after`, or `along` has no direction.
    side = (side - along * Vector3::Dot(side, along)).Normalized();
    const float turn = 360.f * i / sides;
    const Vector3 out = side * Cos(turn) + Vector3::Cross(side, along) * Sin(turn);
    // The normal leans back where the tube widens, as on a cone.
    return Sample{path(t) + out * radius(t),
                  out - along * ((radius(after) - radius(before)) / step.Length())};
  });
}

std::span<Point> Kit::Surface(int columns, int rows, const std::function<Vector3(float, float)>& at,
                              Paint paint, const Picture& picture) {
  return Grid(columns, rows, paint, picture, [&](int i, int j) {
    const float u = 1.f * i / columns, v = 1.f * j / rows;
    // A little way in from the edge, where a surface may close to a point.
    const float du = .2f / columns, dv = .2f / rows;
    const float x = std::clamp(u, du, 1 - du), y = std::clamp(v, dv, 1 - dv);
    return Sample{at(u, v),
                  Vector3::Cross(at(x, y + dv) - at(x, y - dv), at(x + du, y) - at(x - du, y))};
  });
}

void Kit::Foliage(Vector3 center, Vector3 radii, Paint dark, Paint light, int cards,
                  const Picture& picture, float lowest, bool isEven) {
  const auto leaves = Of(Finish::CutOut);
  const auto swaying = Swaying(std::min(1.f, radii.Length() * Here().Scale / 2));
  // Half the width of a card. It falls with the root of the count, so four times the cards are
  // half as wide and have the same area together.
  const float size = radii.Length() * 1.7f / std::sqrt(1.f * cards);
  for (int card = 0; card < cards; ++card) {
    // `random` is drawn even when it is not used, so both kinds take the same number of rolls.
    const Vector3 random = AnyDirection(Roll), out = isEven ? EvenDirection(card, cards) : random;
    const Vector3 facing = (out + AnyDirection(Roll) * (isEven ? .3f : .8f)).Normalized();
    const Vector3 right = Vector3::Cross(facing, AnyDirection(Roll)).Normalized() * size;
    const Vector3 up = Vector3::Cross(right, facing);
    const Paint paint = dark.Mixed(light, std::clamp(out.Y * .5f + Roll(.3f, .8f), 0.f, 1.f));
    // One card in three is dropped from afar. A reach that is already set is passed on as it is,
    // which `Shown` leaves unchanged.
    const auto level =
        Shown(card % 3 == 2 && _state.Reach == Reach::Always ? Reach::Near : _state.Reach);
    const auto corner = [&](int i, int j) {
      const Vector3 point =
          Vector3::Scale(out, radii) * .75f + right * (2.f * i - 1) + up * (2.f * j - 1);
      const Vector3 at = center + point;
      return Sample{at.WithY(std::max(at.Y, lowest)), point.Normalized() + Vector3{0, .5f, 0}};
    };
    for (Point& point : Grid(1, 1, paint, picture, corner)) point.IsLeaf = true;
  }
}

}  // namespace Zorvan::Studio
