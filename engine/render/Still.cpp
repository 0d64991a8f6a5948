/*
 * Takes single pictures of a stage that has its own app and a clock moved by hand. Objects are
 * added, Advance runs as many frames as wanted, and Take records one frame through a passing
 * camera, reads it back and shrinks it if it was drawn with several samples a pixel. Shot::Frame
 * works out where the eye must stand, so the shot's size, field of view and top have to be set
 * before it is called.
 */
#include "engine/render/Still.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/PostVolume.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

namespace {

constexpr double FrameSeconds = 1.0 / 30;
constexpr int LongestSideOfStill = 8192;

// Averages blocks of samples, each by its opacity, so that edges take nothing of the background.
std::shared_ptr<Texture> Reduced(const Texture& large, int samples) {
  const int width = large.Width() / samples, height = large.Height() / samples;
  const std::span<const Color32> from = large.Pixels();
  std::vector<Color32> pixels;
  pixels.reserve(static_cast<std::size_t>(width) * height);
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      int red = 0, green = 0, blue = 0, alpha = 0;
      for (int i = 0; i < samples * samples; ++i) {
        // Here i runs through the block row by row: with 2 samples, i = 3 is one row down and one
        // column on.
        const Color32 sample =
            from[(y * samples + i / samples) * large.Width() + x * samples + i % samples];
        red += sample.R * sample.A;
        green += sample.G * sample.A;
        blue += sample.B * sample.A;
        alpha += sample.A;
      }
      const auto mean = [](int sum, int count) {
        // Rounds to the nearest, and gives 0 for a block without any opacity. One opaque sample of
        // red 200 among three clear ones gives red 51127 / 255 = 200 and opacity 257 / 4 = 64.
        return static_cast<std::uint8_t>(count > 0 ? (sum + count / 2) / count : 0);
      };
      pixels.push_back({mean(red, alpha), mean(green, alpha), mean(blue, alpha),
                        mean(alpha, samples * samples)});
    }
  }
  const auto small = std::make_shared<Texture>(width, height);
  small->SetPixels(0, 0, width, height, pixels);
  return small;
}

}  // namespace

Shot& Shot::Frame(const Bounds& bounds, Vector3 from, float margin) {
  // The direction must not be zero or run along Up, or there is no telling which way the picture
  // turns.
  const Quaternion toView = Quaternion::LookRotation(-from, Up).Inverse();
  const float spread = std::tan(FieldOfView / 2 * Math::ToRadians);
  const float aspect = static_cast<float>(Width) / static_cast<float>(Height);
  float distance = 0.01f, half = 0.001f;
  for (int corner = 0; corner < 8; ++corner) {
    const Vector3 side(corner & 1 ? 1 : -1, corner & 2 ? 1 : -1, corner & 4 ? 1 : -1);
    const Vector3 seen = toView * Vector3::Scale(bounds.Extents, side);
    const float needed = std::max(std::abs(seen.X) / aspect, std::abs(seen.Y)) * margin;
    // A corner nearer to the eye has a negative Z and pushes the eye back. At 30 degrees the
    // spread is about 0.268, so a corner that needs 1.08 and lies 1 metre nearer asks for 4.03 + 1
    // = 5.03 metres.
    distance = std::max(distance, needed / spread - seen.Z);
    half = std::max(half, needed);
  }
  // Only a shot that already has no perspective gets a size; 0 must stay 0, for it means
  // perspective.
  if (OrthographicSize > 0) OrthographicSize = half;
  Target = bounds.Center;
  Eye = Target + from.Normalized() * distance;
  return *this;
}

Still::Still(Mood mood) {
  // Time stands still except in Advance, and random numbers start from a fixed seed, so that a
  // stage does not depend on when it is run.
  _app.Time().SetManual();
  _app.Random().seed(1);
  // Not through an Environment: scenes that are put on the stage may bring their own.
  Environment::CurrentMood() = std::move(mood);
  SceneObject::Create("stage")->Add<PostVolume>();
}

Still::~Still() {
  // Runs before the members are destroyed, so the app is still the current one while it closes.
  _app.Close();
}

SceneObject* Still::Add(MeshData mesh, std::vector<std::shared_ptr<Material>> materials) {
  SceneObject* object = SceneObject::Create(mesh.Name);
  auto* renderer = object->Add<MeshRenderer>();
  renderer->SetMesh(Mesh::Create(std::move(mesh)));
  renderer->SetMaterials(std::move(materials));
  return object;
}

Bounds Still::WorldBounds() const {
  std::optional<Bounds> all;
  for (const Renderer* renderer : App::Current().Scenes().FindAll<Renderer>()) {
    if (!renderer->IsEnabled()) continue;
    const auto* skinned = dynamic_cast<const SkinnedMeshRenderer*>(renderer);
    const Bounds bounds = skinned ? skinned->PosedBounds() : renderer->WorldBounds();
    // Starting from an empty box instead would draw the origin into the bounds.
    if (!all) all = bounds;
    all->Encapsulate(bounds);
  }
  return all.value_or(Bounds());
}

void Still::Advance(double seconds) {
  // 0.05 seconds make one full frame and one of half the length. The small limit keeps a rounding
  // rest from running a frame of its own.
  for (; seconds > 1e-6; seconds -= FrameSeconds) {
    _app.Time().Advance(std::min(seconds, FrameSeconds));
    _app.RunFrame();
  }
}

std::shared_ptr<Texture> Still::Take(const Shot& shot) {
  // Fewer samples are taken where the large picture would pass the limit: a side of 6000 leaves
  // 8192 / 6000 = 1. The 1 in the inner list prevents a division by zero, and Create still throws
  // for a size that cannot be.
  const int samples =
      std::max(1, std::min(shot.Samples, LongestSideOfStill / std::max({shot.Width, shot.Height, 1})));
  const auto target = RenderTexture::Create(shot.Width * samples, shot.Height * samples);
  SceneObject* eye = SceneObject::Create("eye");
  eye->SetPosition(shot.Eye);
  eye->LookAt(shot.Target, shot.Up);
  Camera* camera = eye->Add<Camera>();
  const float distance = Vector3::Distance(shot.Eye, shot.Target);
  // The near plane moves with the distance, 0.15 at 3 metres, so that small things seen from close
  // by are not cut off. Averaged samples smooth the edges already, so Fxaa is for a single sample.
  camera->Settings() = {.FieldOfView = shot.FieldOfView,
                        .NearClip = std::clamp(distance / 20, 0.01f, 0.3f),
                        .FarClip = 1000 + 2 * distance,
                        .IsOrthographic = shot.OrthographicSize > 0,
                        .OrthographicSize = shot.OrthographicSize,
                        .Background = shot.Background,
                        .Antialiasing = samples > 1 ? Antialiasing::None : Antialiasing::Fxaa,
                        .Target = target};
  const auto frame = FrameRecorder::Record(*camera, {.Detail = shot.UsesLevelsOfDetail ? 1 : 1e6f});
  Destroy(eye);
  // Lines keep their width in the finished picture, however small that is.
  frame->InkScale = std::max(frame->InkScale, samples * 0.55f);
  target->Submit(frame);
  const std::shared_ptr<Texture> picture = target->ReadBack();
  return samples > 1 ? Reduced(*picture, samples) : picture;
}

}  // namespace Zorvan
