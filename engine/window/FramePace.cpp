#include "engine/window/FramePace.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/frame/RenderWorld.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr int HighestRate = 240;
constexpr int UnseenRate = 15;
// Beside another window, and while nothing moves.
constexpr int BesideRate = 30, SoftwareBesideRate = 8;
constexpr int SoftwareStillRate = 12;
constexpr std::chrono::milliseconds StirTime{700};
// A camera that only breathes stands still.
constexpr float LeastMove = 0.002f;
constexpr float LargeShare = 0.3f;

}  // namespace

void FramePace::FollowCameras() {
  std::vector<Vector3> views;
  for (const Camera* camera : RenderWorld::Current().Cameras) {
    if (camera->IsDestroyed() || camera->Target) continue;
    views.push_back(camera->Owner()->Position());
    views.push_back(camera->Owner()->Rotation() * Vector3{0, 0, 1});
  }
  const bool isStill = std::ranges::equal(views, _views, [](const Vector3& a, const Vector3& b) {
    return Vector3::Distance(a, b) < LeastMove;
  });
  if (isStill) return;
  _views = std::move(views);
  Stir();
}

std::chrono::microseconds FramePace::FrameTime(bool isSoftware) const {
  return std::chrono::microseconds(std::chrono::seconds(1)) / Rate(isSoftware);
}

bool FramePace::IsLarge(const std::vector<Rect>& changes) {
  float pixels = 0;
  for (const Rect& area : changes) pixels += area.Width * area.Height;
  return pixels > LargeShare * Screen::Current().Width() * Screen::Current().Height();
}

int FramePace::Rate(bool isSoftware) const {
  const int wanted = RenderSettings::Current().TargetFrameRate;
  const int most = wanted > 0 ? std::min(wanted, HighestRate) : HighestRate;
  if (_isPutAway) return std::min(most, UnseenRate);
  if (!_hasFocus) return std::min(most, isSoftware ? SoftwareBesideRate : BesideRate);
  const bool isStill = Clock::now() - _lastStir > StirTime;
  return isSoftware && isStill ? std::min(most, SoftwareStillRate) : most;
}

}  // namespace Zorvan
