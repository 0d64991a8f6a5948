#pragma once

#include <string>

namespace Zorvan {

// A file that travels as a part of a form.
struct FileData {
  std::string Data;
  std::string FileName = "no_file_name_provided";
  std::string ContentType;

  friend bool operator==(const FileData&, const FileData&) = default;
};

}  // namespace Zorvan
