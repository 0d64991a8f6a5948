#pragma once

#include <string>
#include <typeinfo>

#include "engine/core/Object.h"

namespace Zorvan {

class Component;

class MissingPartError : public MissingObjectError {
 public:
  explicit MissingPartError(std::string message) : _message(std::move(message)) {}
  const char* what() const noexcept override { return _message.c_str(); }

 private:
  std::string _message;
};

[[noreturn]] void ThrowMissing(const std::type_info& part);
[[noreturn]] void LeaveOut(const Component& whoNeedsIt, const std::type_info& part);

// For a flow that means nothing without another part, which a scene may lack: it ends here when
// there is none, and what is missing is told.
//   Needed(icon->Get<GiftIconController>()).Show(gift);
template <class T>
T& Needed(T* part) {
  if (!part) ThrowMissing(typeid(T));
  return *part;
}

// For a component that means nothing without it: that one is left out too. Whoever asked it for
// something finds it gone the next time.
//   Needed(*this, Get<Collider>()).SetEnabled(false);
template <class T>
T& Needed(const Component& whoNeedsIt, T* part) {
  if (!part) LeaveOut(whoNeedsIt, typeid(T));
  return *part;
}

}  // namespace Zorvan
