#include "app/text/ImageExtensions.h"

#include <algorithm>
#include <vector>

#include "app/masterdata/Localized.h"
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"

namespace Zorvan::ImageExtensions {

namespace {

std::string ReplaceAll(std::string text, std::string_view part, std::string_view by) {
  for (std::size_t i = 0; (i = text.find(part, i)) != std::string::npos; i += by.size()) {
    text.replace(i, part.size(), by);
  }
  return text;
}

// Between the hyphens, each piece stays only where it comes first.
std::string RemoveDuplicateSegments(const std::string& text) {
  std::vector<std::string> pieces;
  for (std::size_t start = 0; start <= text.size();) {
    const std::size_t end = std::min(text.find('-', start), text.size());
    std::string piece = text.substr(start, end - start);
    if (!piece.empty() && std::ranges::find(pieces, piece) == pieces.end()) {
      pieces.push_back(std::move(piece));
    }
    start = end + 1;
  }
  std::string result;
  for (const std::string& piece : pieces) result += (result.empty() ? "" : "-") + piece;
  return result;
}

// The address whose English variant this may be.
std::string WithoutLanguage(std::string address) {
  const std::size_t name = address.find_last_of('/') + 1;
  const std::size_t end = std::min(address.find('.', name), address.size());
  if (!std::string_view(address).substr(name, end - name).ends_with("-en")) return address;
  address.erase(end - 3, 3);
  if (std::string_view(address).substr(0, name).ends_with("en/")) address.erase(name - 3, 3);
  return address;
}

void Show(Image* image, std::shared_ptr<Sprite> sprite, bool isNativeSize) {
  const bool hasSize = isNativeSize && sprite;
  image->SetSprite(std::move(sprite));
  if (hasSize) image->SetNativeSize();
}

}  // namespace

std::string AddressOnCurrentLanguage(std::string_view address) {
  const std::string text(address);
  std::string candidate = text;
  if (!IsJapaneseChosen()) {
    const std::size_t start = text.find_last_of('/') + 1;
    const std::string name = text.substr(start, text.rfind('.') - start);
    if (!name.empty()) candidate = ReplaceAll(text, name, "en/" + name + "-en");
  }
  candidate = RemoveDuplicateSegments(candidate);
  return AssetLoader::Current().Has(candidate) ? candidate : text;
}

Task<> SetSpriteAsync(Image* image, std::string address, bool isNativeSize, CancelToken token) {
  const Ref<Image> target = image;
  if (!AssetLoader::Current().Has(address)) co_return;
  std::shared_ptr<Sprite> sprite =
      co_await AssetLoader::Current().LoadAsync<Sprite>(address, token);
  if (target) Show(target, std::move(sprite), isNativeSize);
}

Task<> SetSpriteByAddressOnCurrentLanguageAsync(Image* image, std::string address,
                                                bool isNativeSize) {
  const Ref<Image> target = image;
  const std::string variant = AddressOnCurrentLanguage(address);
  std::shared_ptr<Sprite> sprite;
  if (AssetLoader::Current().Has(variant)) {
    sprite = co_await AssetLoader::Current().LoadAsync<Sprite>(variant);
  }
  if (target) Show(target, std::move(sprite), isNativeSize);
}

Task<> SetSpriteOnCurrentLanguageAsync(Image* image, bool isNativeSize) {
  if (!image->GetSprite()) co_return;
  co_await SetSpriteByAddressOnCurrentLanguageAsync(
      image, WithoutLanguage(image->GetSprite()->Name), isNativeSize);
}

}  // namespace Zorvan::ImageExtensions
