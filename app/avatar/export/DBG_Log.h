#pragma once

#include <string>

#include "engine/core/AppStatic.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

struct ClusterS3UploadConfig {
  static inline const AppStatic<bool> DBG_LOG_DISP;
};

// What export and upload have to say. Tokens and signatures never come here.
namespace DBG_Log {

inline void Error(const std::string& message) {
  Terminal::Tell(message);
}
inline void DebugLog(const std::string& message) {
  if (*ClusterS3UploadConfig::DBG_LOG_DISP) Error(message);
}

}  // namespace DBG_Log

}  // namespace Zorvan
