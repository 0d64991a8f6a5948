/*
 * Finds an address that belongs to no language, then shows its variant for the present language
 * and does so again at each change. The loading itself is left to the PictureSlot of the same
 * image.
 */
#include "app/ui/pictures/LocalizedImage.h"

#include <algorithm>

#include "app/text/UserLanguage.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"

namespace Zorvan {

namespace {

// The address whose English variant this may be.
std::string WithoutLanguage(std::string address) {
  // Without a slash, npos + 1 wraps to 0 and the name starts at the front. "pics/en/title-en.png"
  // first becomes "pics/en/title.png" and then "pics/title.png"; a folder "en/" goes only if the
  // name had "-en".
  const std::size_t name = address.find_last_of('/') + 1;
  const std::size_t end = std::min(address.find('.', name), address.size());
  if (!std::string_view(address).substr(name, end - name).ends_with("-en")) return address;
  address.erase(end - 3, 3);
  if (std::string_view(address).substr(0, name).ends_with("en/")) address.erase(name - 3, 3);
  return address;
}

}  // namespace

void LocalizedImage::OnFirstFrame() {
  const auto& sprite = Get<Image>()->GetSprite();
  // An address that was set earlier is kept.
  if (_address.empty() && sprite) _address = WithoutLanguage(sprite->Name);
  UserLanguage().Subscribe(this, [this] { UpdateLanguage(); });
}

Task<> LocalizedImage::UpdateLanguageInnerAsync() {
  PictureSlot& slot = PictureSlot::Of(Get<Image>());
  // The slot reads this when the picture arrives, so it is set before the request.
  slot.TakesNativeSize = _isNativeSize;
  co_await slot.ShowAsync(PictureSource::LocalizedAsset(_address));
  if (OnImageUpdated) OnImageUpdated();
}

Task<> LocalizedImage::SetLocalizeAddress(std::string address,
                                          const std::function<void()>& onImageUpdated) {
  _address = std::move(address);
  if (onImageUpdated) onImageUpdated();
  return UpdateLanguageInnerAsync();
}

}  // namespace Zorvan
