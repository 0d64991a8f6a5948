/*
 * Reloads an image's picture when the user's language changes, from a set address or else from the
 * sprite already shown.
 */
#include "app/text/LocalizedImage.h"

#include "app/text/ImageExtensions.h"
#include "app/text/UserLanguage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"

namespace Zorvan {

void LocalizedImage::OnFirstFrame() {
  UserLanguage().Subscribe(this, [this] { UpdateLanguage(); });
}

Task<> LocalizedImage::UpdateLanguageInnerAsync() {
  auto* image = Get<Image>();
  co_await (_address.empty()
                ? ImageExtensions::SetSpriteOnCurrentLanguageAsync(image, _isNativeSize)
                : ImageExtensions::SetSpriteByAddressOnCurrentLanguageAsync(image, _address,
                                                                            _isNativeSize));
  // The component may be destroyed while the load is waiting, so the callback is skipped then.
  if (!IsDestroyed() && OnImageUpdated) OnImageUpdated();
}

Task<> LocalizedImage::SetLocalizeAddress(std::string address) {
  // Stored before loading, so later language changes use this address too.
  _address = std::move(address);
  return UpdateLanguageInnerAsync();
}

}  // namespace Zorvan
