#pragma once

namespace Zorvan {

class AppDriver;

// Lets time pass while the app shows that it waits for the city. An answer takes real time, which
// is long on the app's own clock.
void AwaitCityAnswers(AppDriver& app);
// And until nothing slides, fades or loads on the screen any more, the camera and all visitors
// stand, and nobody is still sitting down, so that a picture shows what somebody would look at.
// Some screens never rest: then it ends after a while.
void AwaitRest(AppDriver& app);

}  // namespace Zorvan
