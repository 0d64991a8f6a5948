/*
 * Enlarges a sprite or a texture to fit the area of _sizeRef. Both Show overloads work out the
 * aspect and pass it to Fill, which activates the matching graphic and calls Fit. Fit runs again
 * whenever _sizeRef changes its size, from the remembered _shown and _aspect.
 */
#include "app/events/expo/presentation/VirtualCpsMaximizeController.h"

#include <algorithm>

#include "app/ui/sound/Se.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void VirtualCpsMaximizeController::OnCreate() {
  _minimizeButton->AddClickWithAnimation([this] { Minimize(); }, Se::Back);
  RectTransform::Of(_sizeRef)->OnSizeChanged().Subscribe(this, [this] { Fit(); });
  SetActive(false);
}

void VirtualCpsMaximizeController::Show(std::shared_ptr<const Sprite> sprite) {
  if (!sprite) return;
  // Taken before the sprite is moved away in the next statement.
  const float aspect = sprite->NativeSize().X / sprite->NativeSize().Y;
  _largeImage->SetSprite(std::move(sprite));
  Fill(_largeImage, aspect);
}

void VirtualCpsMaximizeController::Show(std::shared_ptr<Texture> film) {
  if (!film) return;
  const float aspect = static_cast<float>(film->Width()) / static_cast<float>(film->Height());
  _largeFilm->SetTexture(std::move(film));
  Fill(_largeFilm, aspect);
}

void VirtualCpsMaximizeController::Fill(Graphic* shown, float aspect) {
  _shown = shown;
  _aspect = aspect;
  SetActive(true);
  _largeImage->SetActive(shown == _largeImage.Get());
  _largeFilm->SetActive(shown == _largeFilm.Get());
  Fit();
}

void VirtualCpsMaximizeController::Fit() {
  // The size can change before anything was shown.
  if (!_shown) return;
  const bool isLandscape = Screen::Current().IsLandscape();
  Vector2 room = RectTransform::Of(_sizeRef)->Size();
  // An upright room is measured as if it lay on its side, as the graphic is turned by 90 degrees
  // below. With aspect 2, a room of 900 by 1600 becomes 1600 by 900; the width is min(1600, 1800)
  // = 1600 and the height 800, which covers 800 by 1600 once turned.
  if (!isLandscape) std::swap(room.X, room.Y);
  const float width = std::min(room.X, room.Y * _aspect);
  _shown->Rect()->SetSize({width, width / _aspect});
  _shown->Owner()->SetLocalEulerAngles({0, 0, isLandscape ? 0.f : -90.f});
}

void VirtualCpsMaximizeController::Minimize() {
  // Both are cleared, whichever was shown, so this layer holds on to neither sprite nor texture.
  _largeImage->SetSprite(nullptr);
  _largeFilm->SetTexture(nullptr);
  SetActive(false);
}

}  // namespace Zorvan
