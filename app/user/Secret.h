#pragma once

#include <string>

#include "engine/platform/Platform.h"
#include "engine/store/SecureStore.h"

namespace Zorvan {

// A text in the secure store, for StoredValue. An empty one is not kept.
struct Secret {
  const char* Name;

  std::string Get() const { return Platform::Current().Secrets().Get(Name); }
  void Set(const std::string& value) const {
    SecureStore& secrets = Platform::Current().Secrets();
    value.empty() ? secrets.Delete(Name) : secrets.Set(Name, value);
  }
  void Delete() const { Set(""); }
};

}  // namespace Zorvan
