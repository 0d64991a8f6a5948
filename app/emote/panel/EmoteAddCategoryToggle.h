#pragma once

#include <functional>
#include <string>

#include "app/ui/tabs/TabToggle.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// The tab of a category that the master data adds; it shows one picture or the other.
class EmoteAddCategoryToggle : public TabToggle {
 public:
  Task<> SetImageData(std::string before, std::string after,
                      std::function<void()> callBack = nullptr);
  void ReleaseAsset();
  void ToggleEnterImageState(bool isEntered);

 protected:
  void ShowValue() override;

 private:
  ELEMENT(Image, _baseImage);
  ELEMENT(Image, _enterImage);
};

}  // namespace Zorvan
