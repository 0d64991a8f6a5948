/*
 * Copies a camera's view into a texture, by way of a second camera with its own render target.
 * While the app runs, Moment starts the next drawing and returns the count of finished ones, and
 * ShowIn takes over the pixels that have arrived. On a clock stepped by hand, ShowIn draws and
 * reads back on the spot.
 */
#include "app/karaoke/singview/CameraPicture.h"

#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/render/Camera.h"
#include "engine/render/LatePicture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

struct CameraPicture::Drawing {
  // Another eye in the same place: the camera goes on drawing into its own target.
  void Record() const {
    // Copied for each drawing, so that the eye follows later changes to the source.
    Eye->Settings() = Source->Settings();
    Eye->Target = Target;
    Target->Submit(FrameRecorder::Record(*Eye));
  }

  Ref<Camera> Source, Eye;
  std::shared_ptr<RenderTexture> Target;
  std::shared_ptr<Texture> Latest;
  std::int64_t Moment = 0;
  bool IsBusy = false;
};

std::shared_ptr<Texture> CameraPicture::Create(Ref<Camera> camera, int width, int height) {
  auto texture = std::make_shared<Texture>(width, height);
  if (camera) texture->SetSource(std::make_shared<CameraPicture>(camera, width, height));
  return texture;
}

CameraPicture::CameraPicture(Ref<Camera> camera, int width, int height)
    : _drawing(std::make_shared<Drawing>()) {
  _drawing->Source = camera;
  _drawing->Target = RenderTexture::Create(width, height);
  SceneObject* object = SceneObject::Create("CameraPicture", camera->Owner());
  object->Layer = camera->Owner()->Layer;
  auto* eye = object->Add<Camera>();
  eye->SetEnabled(false);
  _drawing->Eye = eye;
}

CameraPicture::~CameraPicture() {
  if (_drawing->Eye) Destroy(_drawing->Eye->Owner());
}

std::int64_t CameraPicture::Moment() const {
  if (!_drawing->Eye) return _drawing->Moment;
  // The frame's number differs with each step.
  if (App::Current().Time().IsManual()) return App::Current().Time().FrameNumber();
  if (!_drawing->IsBusy) DrawAsync(_drawing).Forget();
  return _drawing->Moment;
}

// Holds the drawing by shared pointer, so it outlives a picture that is destroyed during the wait.
// One drawing runs at a time, and the flag falls on failure too.
Task<> CameraPicture::DrawAsync(std::shared_ptr<Drawing> drawing) {
  drawing->IsBusy = true;
  const AtEnd done([&] { drawing->IsBusy = false; });
  drawing->Record();
  drawing->Latest = co_await ReadLater(drawing->Target);
  // Counted only after Latest is set, so a new number has its pixels ready.
  ++drawing->Moment;
}

void CameraPicture::ShowIn(Texture& texture) {
  if (App::Current().Time().IsManual() && _drawing->Eye) {
    _drawing->Record();
    _drawing->Latest = _drawing->Target->ReadBack();
  }
  // Taken out, so the same pixels are not copied twice; with nothing new the texture stays as it
  // is.
  const auto latest = std::exchange(_drawing->Latest, nullptr);
  if (!latest) return;
  std::vector<Color32> pixels(latest->Pixels().begin(), latest->Pixels().end());
  texture.Swap(latest->Width(), latest->Height(), pixels);
}

}  // namespace Zorvan
