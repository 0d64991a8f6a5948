#pragma once

#include <cstdint>
#include <functional>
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
  std::int32_t Hash() const {
    std::uint32_t hash = 0;
    for (const std::string& field : {Filename, Title, InitialComment}) {
      hash = hash * -1521134295 + static_cast<std::uint32_t>(std::hash<std::string>()(field));
    }
    return static_cast<std::int32_t>(hash);
  }
  friend bool operator==(const UploadFileInfo&, const UploadFileInfo&) = default;
};

// For developers who want a text or a file off a device. This version has no chat to send to:
// nothing leaves the device.
namespace SlackUtility {

// Whoever runs a chat sets them; the app comes with none.
inline std::string UPLOAD_FILE_API;
inline std::string SLACK_BOT_TOKEN;
inline std::string CHANNEL;

inline Task<> UploadTextFileAsync(std::string content, std::string fileName) {
  co_return;
}
inline Task<> UploadFileAsync(std::string bytes, UploadFileInfo info) {
  co_return;
}

}  // namespace SlackUtility

}  // namespace Zorvan
