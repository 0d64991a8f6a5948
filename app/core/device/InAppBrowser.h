#pragma once

#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

// Pages in the system's browser tab over the app. The tab sends the app to the background, and the
// app knows of the page's end only by coming back. One page is shown at a time: while there is one,
// the others return at once.
class InAppBrowser {
 public:
  // Once, after the first scene has loaded.
  static void Init();

  static void Show(std::string url);
  static Task<> ShowAsync(std::string url);
  // The deep link that led back from this page; empty when the user just closed it.
  static Task<std::string> ShowAndWaitForDeeplinkAsync(std::string url);
  // Forgets what pages have left in the tab.
  static void CleanUp();
};

}  // namespace Zorvan
