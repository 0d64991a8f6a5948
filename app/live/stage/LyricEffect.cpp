/*
 * Builds one mesh of all visible letters anew in each recording and adds it as a single draw.
 * Nothing is kept about a letter: its number times the spacing gives its birth, and its age gives
 * place, size and opacity, so a leap in "PlayTime" needs no cleaning up. While stopped, or without
 * pointers or places, it draws nothing.
 */
#include "app/live/stage/LyricEffect.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "engine/render/Mesh.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

namespace {

constexpr float SwayWidth = 0.08f, MostGrowth = 0.6f;
// Nobody could read more at once.
constexpr std::int64_t MostLetters = 200;
constexpr std::size_t MostPoints = 1 << 16;
// Keeps the divisions by the spacing finite when it is tuned to 0.
constexpr float LeastSecondsBetween = 0.01f;

}  // namespace

Bounds LyricEffect::WorldBounds() const {
  const Places* places = Find<Places>("EmitterBuffer");
  if (!places || places->empty()) return {Owner()->Position(), {}};
  Bounds bounds = Bounds::Around(*places);
  // With the tuned defaults 0.8 * 3.5 + 0.5 * 2 + 0.08 = 3.88: the full rise, room for a grown
  // letter, and the sway.
  const float reach = _rise * _lifetime + *_letterSize * 2 + SwayWidth;
  bounds.Extents = bounds.Extents + Vector3::One() * reach;
  return bounds;
}

float LyricEffect::SecondsOf(const std::string& name) const {
  const float* seconds = Find<float>(name);
  return seconds ? *seconds : 0;
}

// Letters take the bands in turn and start over after the last.
float LyricEffect::LoudnessAt(std::size_t letter) const {
  const Spectrum* spectrum = Find<Spectrum>("AudioBuffer");
  return spectrum && !spectrum->empty() ? (*spectrum)[letter % spectrum->size()] : 0;
}

void LyricEffect::Record(FrameRecorder& recorder) {
  const Pointers* pointers = Find<Pointers>("LyricPointerBuffer");
  const Places* places = Find<Places>("EmitterBuffer");
  if (!_isPlaying || !pointers || pointers->empty() || !places || places->empty()) return;
  const auto* chosen = Find<std::shared_ptr<const Mesh>>("TextMesh");
  const MeshData& shape = (chosen && *chosen ? *chosen : Mesh::Quad())->Data();
  // The rows of the view are the camera's axes in the world, so letters laid out along them face
  // it.
  const Vector3 right = recorder.From().View.Row(0).Xyz(), up = recorder.From().View.Row(1).Xyz();
  const Vector3 toEye = -recorder.From().View.Row(2).Xyz();
  const float now = SecondsOf("PlayTime"), begin = SecondsOf("BeginTime");
  const int columns = std::max(static_cast<int>(_grid->X), 1);
  const Vector2 cell{1.f / columns, 1 / std::max(_grid->Y, 1.f)};

  MeshData letters;
  const float between = std::max(*_secondsBetween, LeastSecondsBetween);
  const auto last = static_cast<std::int64_t>(std::floor(now / between));
  const auto first = static_cast<std::int64_t>(std::ceil((now - _lifetime) / between));
  // At 7.1 seconds, with a spacing of 0.35 and a life of 3.5, letters 11 to 20 are alive. The
  // count never starts below 0, as the unsigned remainder below needs.
  for (std::int64_t count = std::max({first, last - MostLetters, std::int64_t{0}}); count <= last;
       ++count) {
    const float born = static_cast<float>(count) * between, age = now - born;
    if (born < begin) continue;
    const std::int32_t glyph = (*pointers)[count % pointers->size()];
    const float share = age / _lifetime;
    // It grows in during the first 8% of its life, and loudness adds at most 60%.
    const float size = _letterSize * Math::SmoothStep(0, 0.08f, share) *
                       (1 + std::min(LoudnessAt(count), MostGrowth));
    const Vector3 way = Vector3::Up() * (_rise * age) +
                        right * (std::sin(age * 1.7f + static_cast<float>(count)) * SwayWidth);
    // In a table of 8 by 8, glyph 10 lies in column 2 of row 1, so its corner is (0.25, 0.125).
    const Vector2 corner{glyph % columns * cell.X, glyph / columns * cell.Y};
    const Color32 tint = Color::White().WithAlpha(1 - Math::SmoothStep(0.7f, 1, share)).To32();
    for (const Vector3& place : *places) {
      // Older letters come first, so a full mesh lacks the newest.
      if (letters.Positions.size() > MostPoints) break;
      const auto start = static_cast<std::uint32_t>(letters.Positions.size());
      for (std::size_t i = 0; i < shape.Positions.size(); ++i) {
        const Vector3& point = shape.Positions[i];
        letters.Positions.push_back(place + way + (right * point.X + up * point.Y) * size);
        letters.Normals.push_back(toEye);
        const Vector2 inCell = shape.Uvs.empty() ? Vector2() : shape.Uvs[i];
        letters.Uvs.push_back({corner.X + inCell.X * cell.X, corner.Y + inCell.Y * cell.Y});
        letters.Colors.push_back(tint);
      }
      for (const std::uint32_t index : shape.Indices) letters.Indices.push_back(start + index);
    }
  }
  if (letters.Indices.empty() || !SharedMaterial()) return;
  recorder.AddDraw(Mesh::Create(std::move(letters)), {},
                   SharedMaterial()->Resolved(recorder.Globals()));
}

}  // namespace Zorvan
