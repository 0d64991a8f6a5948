#pragma once

#include <string>
#include <typeinfo>

#include "engine/core/Object.h"

namespace Zorvan {

class MissingPartError : public MissingObjectError {
 public:
  explicit MissingPartError(const std::type_info& type);
  const char* what() const noexcept override { return _message.c_str(); }

 private:
  std::string _message;
};

// For a flow that means nothing without another part, which a scene may lack: it ends here when
// there is none, and what is missing is told.
//   Needed(Get<Collider>()).SetEnabled(false);
template <class T>
T& Needed(T* part) {
  if (!part) throw MissingPartError(typeid(T));
  return *part;
}

}  // namespace Zorvan
