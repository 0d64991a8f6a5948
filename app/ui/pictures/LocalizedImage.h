#pragma once

#include <functional>
#include <string>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Keeps a picture with lettering in the user's language. Without an address it takes that of the
// picture which its image shows.
class LocalizedImage : public Component {
 public:
  explicit LocalizedImage(std::string address = {}, bool isNativeSize = false)
      : _address(std::move(address)), _isNativeSize(isNativeSize) {}

  // After each change of the picture.
  std::function<void()> OnImageUpdated;

  void UpdateLanguage() { UpdateLanguageInnerAsync().Forget(); }
  Task<> UpdateLanguageInnerAsync();
  // The callback comes before the picture changes.
  Task<> SetLocalizeAddress(std::string address,
                            const std::function<void()>& onImageUpdated = nullptr);

 protected:
  void OnFirstFrame() override;

 private:
  std::string _address;
  bool _isNativeSize;
};

}  // namespace Zorvan
