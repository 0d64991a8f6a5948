/*
 * Tells PNG and JPEG by their first bytes, names new pictures with a piece of a token and that
 * ending, if any, and builds their addresses.
 */
#include "city/Pictures.h"

#include "city/Call.h"
#include "city/Token.h"

namespace Zorvan {

std::string PictureEnding(std::string_view bytes) {
  if (bytes.starts_with("\x89PNG\r\n\x1a\n")) return ".png";
  if (bytes.starts_with("\xff\xd8\xff")) return ".jpg";
  return {};
}

std::string NewPictureName(std::string_view bytes) {
  return NewToken().substr(0, 32) + PictureEnding(bytes);
}

std::string PictureUrl(const Call& call, std::string_view name) {
  return name.empty() ? "" : call.BaseUrl + "/pictures/" + std::string(name);
}

}  // namespace Zorvan
