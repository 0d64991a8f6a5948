/*
 * Hands out the one ScreenKeyboard that all callers share.
 */
#include "engine/input/ScreenKeyboard.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

ScreenKeyboard& ScreenKeyboard::Current() {
  static AppStatic<ScreenKeyboard> keyboard;
  return *keyboard;
}

}  // namespace Zorvan
