#pragma once

#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Something that others close without knowing what it is.
class IClosable {
 public:
  enum class CloseResult { Closed, Skip, Suspend };

  virtual ~IClosable() = default;

  // When it begins to open or close.
  UiEvent<> OnOpened;
  UiEvent<> OnClosed;

  virtual bool IsCloseBlocked() const = 0;
  virtual CloseResult Close() = 0;
};

}  // namespace Zorvan
