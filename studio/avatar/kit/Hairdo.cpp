/*
 * Models hair as clumps laid over the scalp, all coloured from a single picture. The constructor
 * paints that picture, which also begins the hair's piece, and lays a cap; the cutting methods
 * then loft locks and tufts on top, and Groom sets their normals, shade and place in the picture.
 * Locks are placed around the skull's centre and may hang from shared strands that swing. Those
 * that end over the forehead leave their outlines behind for CastShadow, so it has to follow the
 * last lock.
 */
#include "studio/avatar/kit/Hairdo.h"

#include "studio/avatar/kit/Body.h"

namespace Zorvan::Studio::Tailoring {

namespace {

// Polar angles of the tips, in degrees. Below 128 a lock is fixed to the head, from there to 165
// it may get a strand of two points, and beyond 165 one of three.
constexpr float LongFrom = 165, SwingsFrom = 128;

constexpr float TieSwatch = .3;

// A flat lock would stand off the head at its edges, and its ink line come out between the others.
Vector3 RoundHead(Vector3 place, Vector3 middle) {
  const Vector3 heart{0, std::min(middle.Y, 0.f), 0};
  const Vector3 out = (middle - heart).Normalized();
  // Keeps the depth along the lock's middle direction and bends the rest round. With the middle
  // straight ahead at .2, a place .05 to its side is .206 away and comes back to .2.
  return heart + (place - heart).Normalized() * Vector3::Dot(place - heart, out);
}

}  // namespace

Decal& Hairdo::Dye(Tailor& t) {
  t.Piece("hair_obj");
  Decal& decal = t.Print({0, -.45}, {.6, .35}, 320);
  decal.Fill(Box({-1, -1}, {1, 1}), t.Main);
  // Covers the picture from .26 upwards. Groom stops at .2, so hair cannot pick up the trim.
  decal.Fill(Box({-1, TieSwatch - .04f}, {1, 1}), t.Trim);
  const Color own = t.Main.Tint, pale = t.Main.Mixed(Cream, .55).Tint;
  const auto lift = [](float channel, float most) {
    return std::min(channel * 1.25f + .14f, most);
  };
  const Paint sheen = Color(lift(own.R, pale.R), lift(own.G, pale.G), lift(own.B, pale.B));
  decal.Fill(Box({0, 0}, {1, -1}), Fade(-.05, sheen.Faded(0), -.42, sheen.Faded(.7)));
  // Strands from the ears backwards, or the back of a head would be a plain dome.
  const Paint strand = Paint(own * own).Faded(.35);
  for (int i = 0; i < 22; ++i) {
    const Vector2 top{.2f + .4f * (i + .7f * Scatter(i)) / 22, .1f - .16f * Scatter(i + 80)};
    const float width = .0025f + .002f * Scatter(i + 40), length = .12f + .16f * Scatter(i + 120);
    decal.Fill({top, top + Vector2{width, -length * .6f}, top - Vector2{0, length},
                top - Vector2{width, length * .5f}},
               strand);
  }
  Path upper, lower;
  for (int i = 0; i < 80; ++i) {
    const float x = .6f * i / 79, height = i % 2 ? .008f + .022f * Scatter(i) : .002f;
    upper.push_back({x, .125f + height * .7f});
    lower.insert(lower.begin(), {x, .125f - height});
  }
  decal.Fill(upper + lower, sheen.Faded(.8));
  return decal;
}

// Dye has to run first, since it begins the piece that the cap's stitches go into.
Hairdo::Hairdo(Tailor& t, bool isSmooth) : _t(t), _dye(Dye(t)), _isSmooth(isSmooth) {
  OnHead(t);
  const int rows = t.IsFar ? 5 : 9;
  Groom(t.Grid(rows, t.IsFar ? 10 : 20, t.Main,
               [&](int row, float around) {
                 const float azimuth = 180 - 360 * around, away = std::abs(azimuth);
                 // The cap's rim is at 52 degrees over the brow, 96 at the ears and 128 at the
                 // back.
                 const float edge = 52 + 44 * Math::SmoothStep(35, 80, away) +
                                    32 * Math::SmoothStep(95, 130, away);
                 // The last row turns in to the skull, so that the cap cannot be seen from inside.
                 const float down = std::min(row / (rows - 2.f), 1.f);
                 // Fills the hollows between locks, where ink would show as broken lines.
                 const float volume = (.021f + .009f * Math::SmoothStep(0, .25f, down)) *
                                      (1 - std::pow(down, 7.f)) * isSmooth;
                 const Vector3 p = Scalp(azimuth, edge * down, .003f + volume, .45);
                 return Ring{.At = p * (row + 1 < rows ? 1 : .6f),
                             .Shade = .4f * Math::SmoothStep(.75f, 1, down)};
               }),
        .6);
}

Vector3 Hairdo::Scalp(float azimuth, float polar, float lift, float tuck) {
  const float hang = std::max(polar - 90, 0.f) * Math::ToRadians;
  const float p = std::min(polar, 90.f) * Math::ToRadians, a = azimuth * Math::ToRadians;
  const float r = std::sin(p) * (1 - tuck * hang * hang);
  return Vector3::Scale({r * std::sin(a), std::cos(p) - hang, r * std::cos(a)},
                        Vector3{.194, .204, .188} + Vector3::One() * lift);
}

// Shades hair as one volume rather than clump by clump, and wraps the sheen round it.
void Hairdo::Groom(Stitches clump, float calm) {
  for (Stitch& stitch : clump) {
    const Vector3 p = stitch.At - SkullCentre, out = p.WithY(std::max(p.Y, -.02f)).Normalized();
    // Reads the stitch's own normal, so it has to precede the blend below. Sides that face into
    // the head get up to calm more shade.
    stitch.Shade += calm * Math::SmoothStep(0, .6f, -Vector3::Dot(stitch.Normal, out));
    stitch.Normal = Vector3::Lerp(stitch.Normal, out, calm).Normalized();
    // Left and right share the picture, with 0 in front and .6 at the back. Hair that is not
    // smooth stays at .1 across and no higher than 0, where there are neither strands nor
    // highlight.
    stitch.Uv = _dye.Uv(
        _isSmooth ? Vector2{std::abs(std::atan2(p.X, p.Z)) * .6f / Math::Pi, std::min(p.Y, .2f)}
                  : Vector2{.1f, std::min(p.Y, 0.f)});
    stitch.Hull *= Math::SmoothStep(.23f, .1f, p.Y) * .3f + .7f;
  }
}

// Neighbouring locks share a strand: five are enough for a head.
void Hairdo::OnStrandNear(float azimuth, const Fall& fall) {
  // Drops the strand of the lock before, so a short or tucked one that returns early stays on the
  // head.
  OnHead(_t);
  if (fall.End < SwingsFrom || fall.Tuck > .4f) return;
  const int sector = Math::RoundToInt(Math::Repeat(azimuth, 360) / 60);
  const bool isLong = fall.End > LongFrom;
  // Uses the sector's azimuth and not the lock's, so that neighbours agree on where their strand
  // runs.
  const auto at = [&](float polar) { return Scalp(sector * 60, polar, .015, fall.Tuck); };
  const auto points =
      isLong ? std::vector{at(104), at(145), at(190)} : std::vector{at(100), at(138)};
  const auto strand = _t.Strand((isLong ? "hair_long" : "hair_tip") + std::to_string(sector), Head,
                                points, isLong ? Loose : Spring{1.4, .05, .5, .005});
  _t.On(strand, {.At = SkullCentre});
}

void Hairdo::Lock(float from, float to, float width, Fall fall) {
  const bool isLong = fall.End > LongFrom;
  const Path taper = isLong     ? Path{{0, .2},     {.22, .8}, {.4, 1.1},  {.55, 1.1},
                                   {.68, 1.05}, {.8, .95}, {.92, .62}, {1, 0}}
                     : _t.IsFar ? Path{{0, .2}, {.28, .9}, {.58, 1.05}, {.84, .72}, {1, 0}}
                                : Path{{0, .2}, {.22, .8}, {.48, 1.1}, {.7, 1}, {.88, .66}, {1, 0}};
  const float apart = .012f * Scatter(to);
  Rings rings;
  Path left, right;
  for (const auto [t, girth] : taper) {
    // Starts a degree off the crown, where all azimuths would meet in one point. Longer locks keep
    // more of their rings near the top: with tips at 180 the ring at .22 sits at 28 degrees
    // instead of 40.
    const float polar = Math::Lerp(1, fall.End, fall.End > 130 ? std::pow(t, 1.25f) : t);
    const float puff = .012f * std::sin(t * 3) + (apart + fall.Flick) * t * t * t * t +
                       fall.Wave * std::sin(polar / 10) * Math::SmoothStep(80, 120, polar);
    const Vector3 at = Scalp(Math::Lerp(from, to, isLong ? t * t : t * (2 - t)), polar,
                             (t > 0 ? .008f : .012f) + puff, fall.Tuck);
    rings.push_back({at, width * girth, width * girth * .36f});
    const float half = width * girth * at.Z / .21f;
    left.push_back({at.X - half, at.Y});
    right.insert(right.begin(), {at.X + half, at.Y});
  }
  if (std::abs(Math::DeltaAngle(0, to)) < 60) _overForehead.push_back(left + right);
  // Has to come before Loft, as it chooses what the new stitches are bound to.
  OnStrandNear(to, fall);
  const auto outward = [](Vector3 p) { return p.WithY(std::max(p.Y, 0.f)); };
  const Stitches lock = _t.Loft(rings, _t.Main, {6, 1, {}, 1, outward, RoundHead});
  Groom(lock, .6);
  // Ink parts it from its neighbours only near the tip. Higher up it swells away from the head, for
  // the outline of that, but shrinks along it.
  for (Stitch& stitch : lock) {
    const Vector3 p = stitch.At - SkullCentre;
    const float merged = Math::SmoothStep(.05, .08, Vector3::Distance(p, rings.back().At));
    // At full strength this turns round the part of the hull that lies along the head; half way it
    // cancels it.
    stitch.Hull -= Vector3::ProjectOnPlane(stitch.Hull, outward(p).Normalized()) * 2 * merged;
    stitch.Hull *= 1 - .35f * merged;
  }
}

// Broad and narrow clumps of unequal length: equal ones look like saw teeth.
void Hairdo::Fringe(Bangs bangs) {
  const Vector3 clumps[] = {{-47, 13, .036}, {-31, 2, .034}, {-17, 3, .019}, {0, 8, .043},
                            {19, 1, .021},   {33, 4, .034},  {48, 14, .034}};
  for (const auto [azimuth, longer, width] : clumps) {
    // Sweep moves the roots one way by four times its amount and the tips the other way, less
    // towards the temples: for 10, the clump at 19 starts at -23 and ends at 25.
    Lock(azimuth * .9f - 4 * bangs.Sweep, azimuth + bangs.Sweep * (1 - std::abs(azimuth) / 50),
         bangs.IsBlunt ? .046f : width, {bangs.End + (bangs.IsBlunt ? 5 + longer / 5 : longer)});
  }
  for (const float side : {-1, 1}) {
    Lock(side * 64, side * 62, .036, {bangs.Sides, bangs.Sides > 145 ? .16f : .3f});
  }
}

void Hairdo::Back(Fall fall, float firstAzimuth) {
  for (int i = 0; i < 10; ++i) {
    const float azimuth = Math::Lerp(firstAzimuth, 360 - firstAzimuth, i / 9.f);
    const float atEar = Math::SmoothStep(65, 90, std::abs(180 - azimuth));
    // With tips at 120 a lock right at the ear ends 30 degrees higher; from 135 on hair keeps its
    // length there.
    const float overEar = fall.End < 135 ? atEar : 0;
    // Long hair is gathered behind the shoulders.
    Lock(azimuth, fall.End > LongFrom ? Math::Lerp(azimuth, 180, .3f) : azimuth, .06,
         {fall.End + 10 * Scatter(azimuth) - 30 * overEar, fall.Tuck,
          fall.Flick * (.5f + Scatter(azimuth + 1)) * (1 - atEar), fall.Wave * (1 - atEar)});
  }
  OnHead(_t);
}

void Hairdo::Tuft(const std::vector<Vector3>& path, float width, Vector3 front) {
  Rings rings;
  for (size_t i = 0; i < path.size(); ++i) {
    const float t = float(i) / (path.size() - 1);
    // Thickest at about two fifths of the path, and closed to a point at the end, where the sine
    // would leave .14 of the width. The path needs two points or more.
    const float radius = t < 1 ? width * std::sin(.4f + 2.6f * std::pow(t, .85f)) : 0;
    rings.push_back({path[i], radius, radius * .8f});
  }
  Groom(_t.Loft(rings, _t.Main,
                {8, width > .05f && !_t.IsFar ? 2 : 1, {}, 1, [&](Vector3) { return front; }}),
        .15);
}

void Hairdo::Tail(const std::vector<Vector3>& path, float width, Vector3 front) {
  OnHead(_t);
  _t.On(_t.Strand("hair_tail", Head, {path[1], path[path.size() / 2], path.back()}, Loose),
        {.At = SkullCentre});
  const Vector3 across = Vector3::Cross(Vector3::Up(), front);
  for (const Vector3 fan : {Vector3{}, front * .045f + across * .03f + Vector3{0, .07, 0},
                            front * -.05f + Vector3{0, .04, 0}}) {
    std::vector<Vector3> fanned = path;
    for (size_t i = 0; i < path.size(); ++i) fanned[i] += fan * std::min(i / 3.f, 1.f);
    if (!_t.IsFar || fan == Vector3{}) Tuft(fanned, width * (_t.IsFar ? 1.25f : 1), front);
  }
  OnHead(_t);
}

void Hairdo::Puff(Vector3 at, Vector3 radii, int sides) {
  Groom(_t.Blob(at, radii, _t.Main, sides), .3);
}

void Hairdo::Tie(Stitches band) {
  // One point for the whole band, so it must not be groomed afterwards: that would give it the
  // hair's colour.
  for (Stitch& stitch : band) stitch.Uv = _dye.Uv({.3, TieSwatch});
}

void Hairdo::CastShadow() {
  _t.Piece("hairshade_obj", Fabric::Feature);
  if (_t.IsFar) return;
  Decal& decal = _t.Print({-.16, -.06}, {.16, .14}, 500);
  Path hairline;
  for (int azimuth = -70; azimuth <= 70; azimuth += 10) {
    // Follows the cap's rim two degrees lower. The cap's further drop begins at 95 degrees and
    // does not matter up to 70.
    const Vector3 p = Scalp(azimuth, 54 + 44 * Math::SmoothStep(35, 80, std::abs(azimuth)));
    hairline.push_back({p.X, p.Y});
  }
  _overForehead.push_back(hairline + Path{{.2, .2}, {-.2, .2}});
  decal.Within({-.003, -.013}, {1, 1}, [&] {
    for (const Path& lock : _overForehead) decal.Fill(lock, 0xa8484a);
  });
  OnHead(_t);
  const Stitches shadow = _t.Sheet(10, 5, [&](Vector2 p) {
    const float y = .035f + p.Y * .085f;
    const Vector2 place{p.X * (.155f - .03f * Math::SmoothStep(.07, .12, y)), y};
    return Stitch{.At = {place.X, place.Y, FaceDepth(place) + .0016f},
                  .Uv = decal.Uv(place),
                  .Colour = Paint().Faded(std::abs(p.X) < 1 ? .24f : 0)};
  });
  for (Stitch& stitch : shadow) LightAsFace(stitch, (stitch.At - SkullCentre).Normalized());
}

}  // namespace Zorvan::Studio::Tailoring
