#include "app/ui/pictures/PictureSlot.h"

#include "engine/core/Restart.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

PictureSlot& PictureSlot::Of(Graphic* image) {
  // Whoever waited for the server may find the image gone with its screen.
  return *Ref<Graphic>(image)->Owner()->GetOrAdd<PictureSlot>();
}

Task<> PictureSlot::ShowAsync(PictureSource picture) {
  const bool isSame = picture == _source && !picture.IsNone();
  // A repeated request shares the task of the first, but a missing picture is tried again.
  if (isSame && State() != PictureState::Missing) return _loading;
  Restart(_latest, {LifeToken()});
  _source = std::move(picture);
  // The image drops the sprite before the asset behind it is released.
  Put(nullptr);
  _held = nullptr;
  return _loading = LoadAsync(_latest.Token());
}

Task<> PictureSlot::LoadAsync(CancelToken token) {
  _state.Set(_source.IsNone() ? PictureState::Empty : PictureState::Loading);
  if (_source.IsNone()) co_return;
  PictureSource::Loaded loaded;
  try {
    loaded = co_await _source.LoadAsync(token);
  } catch (const Canceled&) {
    // One that can't be had ends as cancelled, too.
  }
  // Tells the two kinds of cancelling apart. If this request was replaced or the slot is gone, it
  // throws here and can't overwrite a newer picture; a failed load goes on and ends as Missing.
  token.ThrowIfCanceled();
  // Read before the move, which leaves the pointer null.
  const bool isThere = loaded.Sprite != nullptr;
  Put(std::move(loaded.Sprite));
  _held = std::move(loaded.Held);
  _state.Set(isThere ? PictureState::Shown : PictureState::Missing);
}

void PictureSlot::SetStandIn(std::shared_ptr<const Sprite> sprite) {
  _standIn = std::move(sprite);
  if (State() != PictureState::Shown) Put(nullptr);
}

void PictureSlot::Put(std::shared_ptr<const Sprite> sprite) {
  const bool isPicture = sprite != nullptr;
  if (!sprite) sprite = _standIn;
  if (auto* raw = Get<RawImage>()) return raw->ShowIfAny(sprite ? sprite->Texture() : nullptr);
  auto* image = Get<Image>();
  image->SetEnabled(sprite != nullptr);
  image->SetSprite(std::move(sprite));
  if (isPicture && TakesNativeSize) image->SetNativeSize();
}

void PictureSlot::OnDestroyed() {
  _latest.Cancel();
  _held = nullptr;
}

}  // namespace Zorvan
