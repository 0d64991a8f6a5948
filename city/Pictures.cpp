#include "city/Pictures.h"

#include "city/Call.h"
#include "engine/store/Hash.h"
#include "engine/store/Random.h"

namespace Zorvan {

std::string PictureEnding(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) return ".png";
  if (bytes.starts_with("\xff\xd8\xff")) return ".jpg";
  return {};
}

std::string NewPictureName(std::string_view bytes) {
  return Sha256Hex(RandomBytes(32)).substr(0, 32) + PictureEnding(bytes);
}

std::string PictureUrl(const Call& call, std::string_view name) {
  return name.empty() ? "" : call.BaseUrl + "/pictures/" + std::string(name);
}

}  // namespace Zorvan
