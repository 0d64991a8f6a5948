#pragma once

#include "engine/core/Callback.h"

namespace Zorvan {

// What shows one thing now and may soon show another, such as the view of a list's row.
struct IShowsOneOfMany {
  virtual ~IShowsOneOfMany() = default;
  // The action as one for what is shown now, whenever it runs.
  virtual Callback<void()> ForShown(Callback<void()> action) = 0;
};

}  // namespace Zorvan
