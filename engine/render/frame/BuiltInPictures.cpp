/*
 * Makes textures from formulas. For the blob, the moon and the particles, a function gives the
 * colour at a point and Computed asks it once for each pixel; the clouds are painted from many
 * circles instead. Each result is kept in a static and handed out as a shared pointer, so whoever
 * changed its pixels would change them for all users.
 */
#include "engine/render/frame/BuiltInPictures.h"

#include <array>
#include <cmath>
#include <random>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr int ParticleSize = 64;
// Holds only while Note is the last of the enumeration: a picture added after it would get no
// texture.
constexpr int ParticlePictureCount = static_cast<int>(ParticlePicture::Note) + 1;

// `colorAt` is asked for points from -1 to 1.
template <class F>
std::shared_ptr<Texture> Computed(int size, F colorAt) {
  std::vector<Color32> pixels;
  for (int y = 0; y < size; ++y) {
    for (int x = 0; x < size; ++x) {
      // Samples the middle of each pixel, so that the picture is symmetrical: at a size of 64 the
      // first is at -0.984 and the last at 0.984.
      pixels.push_back(
          colorAt(Vector2{(x + 0.5f) * 2 / size - 1, (y + 0.5f) * 2 / size - 1}).To32());
    }
  }
  const auto texture = std::make_shared<Texture>(size, size);
  texture->SetPixels(0, 0, size, size, pixels);
  return texture;
}

// 1 up to `radius - softness`, 0 from `radius` on: a radius of 0.95 is full until 0.90 and gone at
// 0.95.
float Inside(float radius, float distance, float softness = 0.05f) {
  return 1 - Math::SmoothStep(radius - softness, radius, distance);
}

float NoteCover(Vector2 p) {
  const float head = Inside(0.36f, Vector2{p.X + 0.22f, (p.Y + 0.55f) * 1.3f}.Length());
  const float stem = Inside(0.1f, std::abs(p.X - 0.05f)) * Inside(0.72f, std::abs(p.Y - 0.16f));
  // A band along a falling parabola, cut to x from -0.03 to 0.63, so that it starts at the stem.
  const float flag =
      Inside(0.17f, std::abs(p.Y - 0.72f + p.X * p.X * 1.1f)) * Inside(0.33f, std::abs(p.X - 0.3f));
  // The largest of the three, not their sum, so that overlaps have no brighter seams.
  return std::max({head, stem, flag});
}

float CoverOf(ParticlePicture picture, Vector2 p) {
  const float r = p.Length(), x = std::abs(p.X), y = std::abs(p.Y);
  switch (picture) {
    case ParticlePicture::Glow:
      // The factor makes a solid core: the value passes 1 and is clamped until r is about 0.33.
      return Math::Clamp01(std::pow(Math::Clamp01(1 - r), 2.f) * 2.2f);
    case ParticlePicture::Disc:
      return Inside(0.95f, r);
    case ParticlePicture::Star: {
      const float fifth = 2 * Math::Pi / 5;
      // Folds the angle onto half an arm, 0 to 36 degrees from the nearest tip, so that one
      // straight edge serves for all ten. That edge lies at r = 1 on the tip and at about 0.48 in
      // the notch.
      const float angle =
          std::abs(Math::Repeat(std::atan2(p.X, p.Y) + fifth / 2, fifth) - fifth / 2);
      return Inside(0.42f, r * (std::cos(angle) * 0.42f + std::sin(angle) * 0.9f), 0.04f);
    }
    case ParticlePicture::Sparkle:
      // The roots give four sharp, hollow-sided points; a weaker round glow fills the middle.
      return std::max(Inside(1, std::sqrt(x) + std::sqrt(y), 0.12f), Inside(0.6f, r, 0.6f) * 0.6f);
    case ParticlePicture::Confetti:
      return Inside(0.55f, x) * Inside(0.9f, y);
    case ParticlePicture::Petal:
      // The factor on x shrinks as y grows, so the petal is broader towards positive y, where the
      // second term cuts a notch.
      return Inside(0.92f, Vector2{p.X * (1.55f - p.Y * 0.4f), p.Y}.Length()) *
             (1 - Inside(0.3f, x * 1.6f + std::abs(p.Y - 0.92f)));
    case ParticlePicture::Heart:
      // A disc whose height shifts with the root of x: its upper edge is at 0.45 in the middle and
      // at about 0.72 where x is 0.5, which makes the dip between the lobes.
      return Inside(0.82f, Vector2{p.X * 0.9f, p.Y * 1.15f + 0.3f - std::sqrt(x) * 0.62f}.Length());
    case ParticlePicture::Ring: {
      // A bubble, which must look like one from close by: a film that thickens to its rim, a glint.
      const float film = 0.06f + 0.74f * std::pow(std::min(r / 0.92f, 1.f), 8.f);
      const float glint = Inside(0.16f, (p - Vector2{-0.4f, 0.42f}).Length(), 0.12f);
      return std::max(film, glint) * Inside(0.96f, r);
    }
    case ParticlePicture::Note:
      return NoteCover(p);
  }
  return 0;
}

Color MoonAt(Vector2 p) {
  constexpr float Disc = 0.27f;
  // The middle of each sea in x and y, its radius in z.
  constexpr Vector3 Seas[] = {{-0.08f, 0.09f, 0.085f},
                              {0.07f, 0.13f, 0.05f},
                              {0.12f, -0.04f, 0.06f},
                              {-0.13f, -0.06f, 0.04f},
                              {-0.01f, -0.15f, 0.05f}};
  Color face = Color::Rgb(0xfff8dc);
  for (const Vector3& sea : Seas) {
    const float within = Inside(sea.Z, (p - Vector2{sea.X, sea.Y}).Length(), 0.02f);
    face = Color::Lerp(face, Color::Rgb(0xeee0c0), within);
  }
  // Begins at 0.42 on the rim and falls with the third power to nothing at 1; halfway out about
  // 0.05 is left.
  const float halo = std::pow(Math::InverseLerp(1, Disc, p.Length()), 3.f) * 0.42f;
  return Color::Lerp(Color::Rgb(0xe0dcff, halo), face, Inside(Disc, p.Length(), 0.012f));
}

// Three layers of puffs, each a little higher and lighter than the last.
void PaintCloud(Painter& painter, Vector2 foot, std::minstd_rand& dice) {
  const auto roll = [&dice](float low, float high) {
    // The standard fixes the numbers of this generator but not those of its distributions, so this
    // mapping gives the same clouds with any library. One roll more or less changes all that
    // follows it.
    return low + (high - low) * static_cast<float>(dice() % 4096) / 4096;
  };
  constexpr float Size = 215;
  const float peak = roll(-0.35f, 0.35f);
  for (int layer = 0; layer < 3; ++layer) {
    const float light = layer / 2.f;
    for (int puff = 0; puff < 52; ++puff) {
      const float along = roll(-1, 1);
      // 1.12 at the peak and 0.12 at both ends, wherever the peak lies, since each side is divided
      // by its own length.
      const float bulk = 1.12f - std::abs(along - peak) / (1 + (along < peak ? peak : -peak));
      const float radius = Size * roll(0.1f, 0.21f) * (bulk + 0.32f);
      const float rise = (roll(0, 0.34f) + layer * 0.075f) * bulk * Size + layer * 5;
      painter.Push();
      painter.Translate(foot + Vector2{along * Size * (0.95f - layer * 0.04f), -rise});
      painter.Scale({1.25f, 0.85f});
      // Black, grey, then white: the later layers let some of the shade below through.
      painter.Circle({}, radius, Color(light, light, light, layer == 0 ? 1 : 0.8f));
      painter.Pop();
    }
  }
}

}  // namespace

std::shared_ptr<Texture> BuiltInPictures::Blob() {
  static const auto picture =
      Computed(64, [](Vector2 p) { return Color::White().WithAlpha(Inside(1, p.Length(), 0.6f)); });
  return picture;
}

std::shared_ptr<Texture> BuiltInPictures::Moon() {
  static const auto picture = Computed(512, MoonAt);
  return picture;
}

std::shared_ptr<Texture> BuiltInPictures::Clouds() {
  static const auto picture = [] {
    Painter painter(1024, 512);
    std::minstd_rand dice(3);
    for (int cloud = 0; cloud < 4; ++cloud) {
      // The feet stand at x 256 or 768 and y 198 or 454, one in each cell of 512 × 256, low in it
      // because the puffs rise from there.
      PaintCloud(painter, Vector2(256 + cloud % 2 * 512, 198 + cloud / 2 * 256), dice);
    }
    return painter.ToTexture();
  }();
  return picture;
}

std::shared_ptr<Texture> BuiltInPictures::Particle(ParticlePicture picture) {
  static const auto pictures = [] {
    std::array<std::shared_ptr<Texture>, ParticlePictureCount> all;
    for (int i = 0; i < ParticlePictureCount; ++i) {
      all[i] = Computed(ParticleSize, [i](Vector2 p) {
        return Color::White().WithAlpha(CoverOf(static_cast<ParticlePicture>(i), p));
      });
    }
    return all;
  }();
  // Throws for a value outside the enumeration.
  return pictures.at(static_cast<int>(picture));
}

}  // namespace Zorvan
