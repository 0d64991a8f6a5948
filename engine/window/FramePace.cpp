/*
 * Chooses a frame rate from the focus, the visibility and the time since something last moved.
 * Each Follow compares positions with those it kept and stamps a clock time when they differ; Rate
 * later reads these times against the stir time. Only software rendering slows down in a focused
 * window that is at rest.
 */
#include "engine/window/FramePace.h"

#include <algorithm>

#include "engine/render/RenderSettings.h"
#include "engine/render/frame/Frame.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr int HighestRate = 240;
constexpr int UnseenRate = 15;
// Beside another window, and while nothing moves.
constexpr int BesideRate = 30, SoftwareBesideRate = 8;
constexpr int SoftwareWalkRate = 12;  // while others walk past
constexpr int SoftwareStillRate = 8;  // all only breathe
constexpr std::chrono::milliseconds StirTime{700};
// A camera that only breathes stands still.
constexpr float LeastMove = 0.002f;
constexpr float LargeShare = 0.3f;

bool HaveMoved(std::vector<Vector3> now, std::vector<Vector3>& before) {
  // Lists of different length are unequal too, so a body that comes or goes counts as movement.
  const bool areSame = std::ranges::equal(now, before, [](const Vector3& a, const Vector3& b) {
    return Vector3::Distance(a, b) < LeastMove;
  });
  // The old positions stay until a move counts, so slow drift adds up: with steps of 0.0015 the
  // second is 0.003 away and counts.
  if (!areSame) before = std::move(now);
  return !areSame;
}

}  // namespace

void FramePace::Follow(const std::vector<Viewpoint>& views) {
  std::vector<Vector3> eyes;
  for (const Viewpoint& view : views) {
    eyes.push_back(view.Eye);
    eyes.push_back(view.View.Row(2).Xyz());
  }
  if (HaveMoved(std::move(eyes), _views)) _lastStir = _lastMove = Clock::now();
}

void FramePace::Follow(const std::vector<std::shared_ptr<const Frame>>& world) {
  std::vector<Vector3> bodies;
  for (const auto& frame : world) {
    for (const MeshDraw& draw : frame->Draws) {
      if (draw.Pose.BoneCount > 0) bodies.push_back(draw.Center);
    }
  }
  if (HaveMoved(std::move(bodies), _bodies)) _lastWalk = Clock::now();
}

std::chrono::microseconds FramePace::FrameTime(bool isSoftware) const {
  // Whole microseconds, rounded down: 60 frames a second give 16666.
  return std::chrono::microseconds(std::chrono::seconds(1)) / Rate(isSoftware);
}

bool FramePace::IsLarge(const std::vector<Rect>& changes) {
  float pixels = 0;
  // Areas that overlap are counted twice.
  for (const Rect& area : changes) pixels += area.Width * area.Height;
  return pixels > LargeShare * Screen::Current().Width() * Screen::Current().Height();
}

int FramePace::Rate(bool isSoftware) const {
  const int wanted = RenderSettings::Current().TargetFrameRate;
  const int most = wanted > 0 ? std::min(wanted, HighestRate) : HighestRate;
  if (_isPutAway) return std::min(most, UnseenRate);
  if (!_hasFocus) return std::min(most, isSoftware ? SoftwareBesideRate : BesideRate);
  if (!isSoftware || Clock::now() - _lastStir < StirTime) return most;
  const bool isQuiet = Clock::now() - _lastWalk > StirTime;
  // A lower target still wins: with 10 wanted, walkers get 10 and a quiet scene 8.
  return std::min(most, isQuiet ? SoftwareStillRate : SoftwareWalkRate);
}

}  // namespace Zorvan
