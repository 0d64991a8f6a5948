/*
 * Loads two pictures for a tab and shows one of them, depending on whether the tab is on.
 * SetImageData waits for both before it updates the tab and calls back.
 */
#include "app/emote/panel/EmoteAddCategoryToggle.h"

#include "app/ui/pictures/PictureSlot.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> EmoteAddCategoryToggle::SetImageData(std::string before, std::string after,
                                            std::function<void()> callBack) {
  co_await WhenAll({PictureSlot::Of(_baseImage).ShowAsync(PictureSource::Asset(before)),
                    PictureSlot::Of(_enterImage).ShowAsync(PictureSource::Asset(after))});
  // The tab can be destroyed during the loading; callBack is then not called.
  if (IsDestroyed()) co_return;
  ShowValue();
  if (callBack) callBack();
}

void EmoteAddCategoryToggle::ReleaseAsset() {
  for (Image* image : {_baseImage.Get(), _enterImage.Get()}) {
    PictureSlot::Clear(image);
  }
}

void EmoteAddCategoryToggle::ToggleEnterImageState(bool isEntered) {
  _baseImage->SetActive(!isEntered);
  _enterImage->SetActive(isEntered);
}

void EmoteAddCategoryToggle::ShowValue() {
  // The base runs first, then the pictures follow the same on state.
  TabToggle::ShowValue();
  ToggleEnterImageState(IsOn());
}

}  // namespace Zorvan
