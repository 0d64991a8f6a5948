#pragma once

#include <string>
#include <string_view>

#include "engine/core/Stream.h"
#include "engine/record/List.h"

namespace Zorvan {

struct SystemFlagData;
struct SystemFlagDetail;

// The app's copy of the flags that the server keeps for the signed-in user.
class SystemFlags {
 public:
  // The version of the terms of service that the user agreed to last.
  static constexpr const char* FLAG_NAME_TERMS_OF_SERVICE_VERSION = "terms_of_service_version";
  // A bit for each tutorial tip that was shown.
  static constexpr const char* FLAG_NAME_TUTORIAL = "tutorial_flag";

  struct Change {
    std::string FlagName;
    std::string FlagValue;
  };

  // With what was read from the server, or written to it.
  static void Update(const List<SystemFlagDetail>& flags);
  static void Update(const List<SystemFlagData>& flags);
  static void SetFlagValue(const std::string& flagName, const std::string& value);
  // Empty for a flag that is not known.
  static std::string GetFlagValue(std::string_view flagName);
  static Stream<Change>& SystemFlagUpdatedObservable();
  // Another user may sign in, and the server leaves out flags that it does not hold.
  static void Clear();
};

}  // namespace Zorvan
