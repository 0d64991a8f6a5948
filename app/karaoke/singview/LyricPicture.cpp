/*
 * Feeds a texture with what a second camera sees, placed under the given camera's object with its
 * settings copied before each drawing. Asking for the Moment starts a drawing when none is under
 * way; its read-back lands in Latest and raises the count, and ShowIn moves those pixels into the
 * texture. On a manual clock the frame number is the moment, and ShowIn draws and reads back on
 * the spot.
 */
#include "app/karaoke/singview/LyricPicture.h"

#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/render/Camera.h"
#include "engine/render/LatePicture.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"

namespace Zorvan {

struct LyricPicture::Drawing {
  // Another eye in the same place: the camera goes on drawing into its own target.
  void Record() const { Target->Submit(FrameRecorder::Record(*Eye, 1, 1)); }

  Ref<Camera> Source, Eye;
  std::shared_ptr<RenderTexture> Target = RenderTexture::Create(Width, Height);
  std::shared_ptr<Texture> Latest;
  std::int64_t Moment = 0;
  bool IsBusy = false;
};

std::shared_ptr<Texture> LyricPicture::Create(Ref<Camera> camera) {
  auto texture = std::make_shared<Texture>(Width, Height);
  if (camera) texture->SetSource(std::make_shared<LyricPicture>(camera));
  return texture;
}

LyricPicture::LyricPicture(Ref<Camera> camera) : _drawing(std::make_shared<Drawing>()) {
  _drawing->Source = camera;
  SceneObject* object = SceneObject::Create("LyricPicture", camera->Owner());
  object->Layer = camera->Owner()->Layer;
  auto* eye = object->Add<Camera>();
  // Stays disabled, since Record submits its pictures by hand.
  eye->SetEnabled(false);
  _drawing->Eye = eye;
}

LyricPicture::~LyricPicture() {
  if (_drawing->Eye) Destroy(_drawing->Eye->Owner());
}

std::int64_t LyricPicture::Moment() const {
  if (!_drawing->Eye) return _drawing->Moment;
  if (App::Current().Time().IsManual()) return App::Current().Time().FrameNumber();
  if (!_drawing->IsBusy) DrawAsync(_drawing).Forget();
  return _drawing->Moment;
}

// Shares ownership of the drawing, so a read-back that ends after the LyricPicture is gone still
// has somewhere to write. IsBusy keeps Moment from starting a second one meanwhile.
Task<> LyricPicture::DrawAsync(std::shared_ptr<Drawing> drawing) {
  drawing->IsBusy = true;
  const AtEnd done([&] { drawing->IsBusy = false; });
  drawing->Eye->Settings() = drawing->Source->Settings();
  drawing->Eye->Target = drawing->Target;
  drawing->Record();
  drawing->Latest = co_await ReadLater(drawing->Target);
  ++drawing->Moment;
}

void LyricPicture::ShowIn(Texture& texture) {
  if (App::Current().Time().IsManual() && _drawing->Eye) {
    _drawing->Eye->Settings() = _drawing->Source->Settings();
    _drawing->Eye->Target = _drawing->Target;
    _drawing->Record();
    _drawing->Latest = _drawing->Target->ReadBack();
  }
  // Taking the picture out leaves null behind, so another call with no new drawing leaves the
  // texture as it is.
  const auto latest = std::exchange(_drawing->Latest, nullptr);
  if (!latest) return;
  std::vector<Color32> pixels(latest->Pixels().begin(), latest->Pixels().end());
  texture.Swap(latest->Width(), latest->Height(), pixels);
}

}  // namespace Zorvan
