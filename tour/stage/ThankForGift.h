#pragma once

#include <functional>

namespace Zorvan {

class AppDriver;

// On stage: dances for the next giver who was promised it, and marks the gift as answered. False
// when nobody waits for a dance. Everybody watches, so `pass` lets the time go by as it really does.
bool ThankForGift(AppDriver& performer, const std::function<void(double seconds)>& pass);

}  // namespace Zorvan
