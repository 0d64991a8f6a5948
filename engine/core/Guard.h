#pragma once

#include <exception>

#include "engine/core/App.h"

namespace Zorvan {

// Runs work that nobody waits for, such as a hook or a press. What it throws ends this work alone
// and is reported; the app goes on. True when it was done.
template <class F>
bool RunGuarded(F&& work) {
  try {
    work();
    return true;
  } catch (...) {
    App::Current().ReportFailure(std::current_exception());
    return false;
  }
}

}  // namespace Zorvan
