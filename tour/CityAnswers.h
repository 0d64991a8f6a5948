#pragma once

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// Lets time pass while the app shows that it waits for the city. An answer takes real time, which
// is long on the app's own clock.
inline void AwaitCityAnswers(AppDriver& app) {
  app.Until([&] { return !app.Find("loadingObject"); }, "the city's answer");
}

}  // namespace Zorvan
