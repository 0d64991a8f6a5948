/*
 * Draws canvases over the picture that a camera renders into its texture. Camera::Render submits
 * the world's frame and then calls LayOver, which collects the canvases due on that target, sorts
 * them and submits a frame for each. Record lays a canvas out, gets its painted picture and puts
 * that on a single quad.
 */
#include "engine/render/CameraCanvas.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/core/EnabledList.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/Frame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/LayoutPass.h"

namespace Zorvan {

namespace {

const AppStatic<EnabledList<CameraCanvas>> EnabledCameraCanvases;

}  // namespace

RenderTexture* CameraCanvas::TargetOf(const Canvas& canvas) {
  const auto* own = canvas.Get<CameraCanvas>();
  return own && own->IsActiveAndEnabled() && own->_camera ? own->_camera->Target.get() : nullptr;
}

// The camera must have a target; Camera::Render returns earlier without one.
void CameraCanvas::LayOver(const Camera& camera) {
  const std::int64_t now = App::Current().Time().FrameNumber();
  std::vector<CameraCanvas*> due;
  EnabledCameraCanvases->ForEach([&](CameraCanvas& each) {
    // Notes that the canvas's own camera has rendered in this frame. If another camera then
    // renders to the same target, the canvas is due again and stays on top of that picture too.
    if (each._camera.Get() == &camera) each._drawnAt = now;
    const Canvas* canvas = each.Get<Canvas>();
    const bool isOn = canvas && canvas->IsActiveAndEnabled();
    if (isOn && each._drawnAt == now && TargetOf(*canvas) == camera.Target.get()) {
      due.push_back(&each);
    }
  });
  // Stable, so canvases with the same SortOrder keep their order in the list.
  std::ranges::stable_sort(due, {}, [](auto* each) { return each->GetCanvas()->SortOrder; });
  for (CameraCanvas* each : due) camera.Target->Submit(each->Record(*camera.Target));
}

void CameraCanvas::SetCamera(Ref<Camera> camera) {
  _camera = camera;
  // Forgets the former camera's rendering, so the canvas waits until the new one renders.
  _drawnAt = -1;
  Fit();
}

Canvas* CameraCanvas::GetCanvas() const {
  return Owner()->GetOrAdd<Canvas>();
}

void CameraCanvas::OnEnabled() {
  EnabledCameraCanvases->Add(this);
  GetCanvas()->FitScreen();
}

// The camera may have got another target, or be gone.
void CameraCanvas::OnLateFrame() {
  Fit();
}

void CameraCanvas::OnDisabled() {
  EnabledCameraCanvases->Remove(this);
  if (!Owner()->IsDestroyed()) Fit();
  _painted = {};
}

void CameraCanvas::Fit() const {
  if (Canvas* canvas = Get<Canvas>()) canvas->FitScreen();
}

std::shared_ptr<Frame> CameraCanvas::Record(const RenderTexture& target) {
  Fit();
  LayoutPass::Run(GetCanvas()->Rect());
  const auto frame = std::make_shared<Frame>();
  // The lens sees 1 by 1 unit around the origin, so a quad of that size fills the target whatever
  // its pixels.
  frame->From = {Matrix4::View({0, 0, -1}, {}), Matrix4::Ortho(-0.5f, 0.5f, -0.5f, 0.5f, 0, 2),
                 target.Width(), target.Height(), 0};
  frame->Source = this;
  frame->IsOverlay = true;
  frame->Background = Color::Clear();
  Look look{.Kind = ShaderKind::Unlit,
            .Blending = Blending::Alpha,
            .WritesDepth = false,
            .IsClamped = true};
  look.Main.Picture =
      _painted.Update(GetCanvas()->Rect(), Vector2(target.Width(), target.Height()));
  // Without a picture the frame is still submitted, but with no draws.
  if (!look.Main) return frame;
  frame->Draws = {{.Mesh = Mesh::Quad(),
                   .Look = std::make_shared<Look>(look),
                   .Range = Mesh::Quad()->Data().SubMeshes[0]}};
  frame->Order = {0};
  return frame;
}

}  // namespace Zorvan
