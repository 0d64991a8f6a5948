/*
 * Tells pictures by their bytes, names new ones and makes the addresses from which apps load them.
 */
#include "city/store/Pictures.h"

#include "city/server/Call.h"
#include "city/store/Token.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

std::string PictureEnding(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) return ".png";
  if (bytes.starts_with("\xff\xd8\xff")) return ".jpg";
  return {};
}

bool IsPicture(Call& call, std::string_view bytes) {
  // The first bytes are compared before anything is decoded, so other data costs next to nothing.
  if (PictureEnding(bytes).empty()) return false;
  bool isRead = false;
  call.Aside([&] { isRead = Texture::Decode(bytes) != nullptr; });
  return isRead;
}

std::string NewPictureName(std::string_view bytes) {
  return NewToken().substr(0, 32) + PictureEnding(bytes);
}

std::string PictureUrl(const Call& call, std::string_view name) {
  if (name.empty()) return "";
  const bool isOwn = name.starts_with(OwnPictures);
  // Songs/singer_3.png is looked for under the builds, where the prefix is a folder, and any other
  // name under /pictures/.
  return call.BaseUrl + (isOwn ? "/assets/builds/Default/Android/" : "/pictures/") +
         std::string(name);
}

}  // namespace Zorvan
