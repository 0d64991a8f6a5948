#pragma once

#include <string>

#include "engine/core/App.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A file on its way to the team's chat.
struct UploadFileInfo {
  std::string Filename;
  std::string Title = App::Current().Time().WallClock().Format("yyyyMMddHHmmss");
  std::string InitialComment;

  std::string ToString() const {
    return "UploadFileInfo { Filename = " + Filename + ", Title = " + Title +
           ", InitialComment = " + InitialComment + " }";
  }
  friend bool operator==(const UploadFileInfo&, const UploadFileInfo&) = default;
};

// For developers who want a text or a file off a device. This version has no chat to send to:
// nothing leaves the device.
namespace SlackUtility {

inline Task<> UploadTextFileAsync(std::string content, std::string fileName) { co_return; }
inline Task<> UploadFileAsync(std::string bytes, UploadFileInfo info) { co_return; }

}  // namespace SlackUtility

}  // namespace Zorvan
