#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

struct FormPart {
  std::string Name;
  std::string FileName;
  std::string ContentType;
  // Lies in the body.
  std::string_view Data;
};

// The parts of a multipart form. Throws HttpError 400 when the body is none, or has more of them
// than any app sends.
std::vector<FormPart> ReadFormParts(std::string_view contentType, std::string_view body);

}  // namespace Zorvan
