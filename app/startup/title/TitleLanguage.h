#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Brings the languages of the app and of the account together after a login.
class TitleLanguage : private MainServices {
 public:
  // The first login on a device takes over what the server says.
  static Task<> InitializeLanguageSettingsAsync(CancelToken token);
  // Tells the server of a choice that was made before the login.
  static Task<> UpdateTitleLanguageAsync(CancelToken token);
};

}  // namespace Zorvan
