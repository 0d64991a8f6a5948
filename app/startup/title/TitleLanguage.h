#pragma once

#include "app/ui/MainServices.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Brings the languages of the app and of the account together after a login.
class TitleLanguage : private MainServices {
 public:
  // The first login on a device takes over the account's language, unless the user has just chosen
  // one on the title. Says whether it has.
  static Task<bool> InitializeLanguageSettingsAsync(CancelToken token);
  // Tells the server what the user reads here: it writes some texts itself, and another device may
  // have told it otherwise.
  static Task<> UpdateTitleLanguageAsync(CancelToken token);
};

}  // namespace Zorvan
