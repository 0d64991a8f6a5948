#pragma once

#include <functional>

namespace Zorvan {

class AppDriver;

// On stage: gives the next giver the dance or the photo that the gift promises, and marks it as
// answered. False when nobody waits for one. Everybody watches, so `pass` lets the time go by as it
// really does.
bool ThankForGift(AppDriver& performer, const std::function<void(double seconds)>& pass);

}  // namespace Zorvan
