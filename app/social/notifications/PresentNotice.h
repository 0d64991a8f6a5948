#pragma once

namespace Zorvan {

struct PushMessage;

// A friend has sent a present: a message says so and leads to the item box, and the desktop tells
// while the app is out of sight.
namespace PresentNotice {

inline constexpr const char* KIND = "Present";

void Show(const PushMessage& message);

}  // namespace PresentNotice

}  // namespace Zorvan
