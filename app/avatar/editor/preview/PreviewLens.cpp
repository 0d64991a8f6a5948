/*
 * Keeps the figure in view by easing the camera's projection, in each late frame, toward the
 * framing that the menu and the free area ask for.
 */
#include "app/avatar/editor/preview/PreviewLens.h"

#include <cmath>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "engine/core/App.h"
#include "engine/core/Needed.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/Environment.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

PreviewLens::Framing PreviewLens::Wanted() const {
  const Screen& screen = Screen::Current();
  const auto width = static_cast<float>(screen.Width());
  const auto height = static_cast<float>(screen.Height());
  // The whole screen is used in the Preview menu, or as long as no free area has been set.
  if (Needed(*this, CreateAvatarManager::Instance().Get()).MenuType == EnumMenuCategory::Preview ||
      !_freeArea) {
    // The camera may still be at the height of the face.
    const float slope = *_span / 2 * (width < height ? 1.25f : 1);
    const float above = (Needed(*this, Owner()->Parent()).Position().Y - _figureMiddle) /
                        Owner()->LocalPosition().Z;
    // Slope is half the screen's height, so an offset is halved again to become a fraction: 0.1
    // above at a slope of 0.25 gives 0.5 + 0.2 = 0.7.
    return {{0.5f, 0.5f + above / slope / 2}, slope};
  }
  const Rect area = _freeArea->WorldRect();
  // An area half as high as the screen doubles the slope, so that the area itself still shows
  // _span.
  return {{(area.X + area.Width / 2) / width, (area.Y + area.Height / 2) / height},
          *_span / 2 * height / std::max(area.Height, 1.f)};
}

void PreviewLens::OnLateFrame() {
  const Framing wanted = Wanted();
  // A slope of 0 marks the first frame, which jumps straight to its target. Later the exponential
  // makes the pace independent of the frame rate.
  const float way = _shown.Slope == 0 ? 1 : 1 - std::exp(-9.f * App::Current().Time().Delta());
  _shown.Middle = _shown.Middle + (wanted.Middle - _shown.Middle) * way;
  _shown.Slope = Math::Lerp(_shown.Slope, wanted.Slope, way);

  Camera& camera = Needed(*this, Get<Camera>());
  camera.FieldOfView = 2 * std::atan(_shown.Slope) * Math::ToDegrees;
  const Vector3 shift{2 * _shown.Middle.X - 1, 2 * _shown.Middle.Y - 1, 0};
  // The shift stands to the left of the perspective, so it moves the finished picture without
  // turning the view. A middle of 0.75 becomes a shift of 0.5.
  camera.SetProjectionMatrix(
      Matrix4::Translate(shift) *
      Matrix4::Perspective(camera.FieldOfView, camera.Aspect(), camera.NearClip, camera.FarClip));
  Environment::CurrentMood().ToSun = Needed(*this, Owner()->Parent()).TransformDirection(_toSun);
}

}  // namespace Zorvan
