#pragma once

#include <exception>

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// What asks for something that is not there yet can't be so.
template <class Condition>
bool IsSoNow(const Condition& condition) {
  try {
    return condition();
  } catch (const std::exception&) {
    return false;
  }
}

}  // namespace Zorvan

// Lets the driver's time pass until this is so, for a few seconds; the failure repeats the words.
// It is for what has to happen. What must not, and whatever takes a time of its own, wants a Step.
//   EXPECT_SOON(mio, mio.TextOf("balanceText") == "900");
#define EXPECT_SOON(driver, ...)                                                         \
  (driver).Until(                                                                        \
      [&] { return ::Zorvan::IsSoNow([&] { return static_cast<bool>(__VA_ARGS__); }); }, \
      #__VA_ARGS__, 5)
