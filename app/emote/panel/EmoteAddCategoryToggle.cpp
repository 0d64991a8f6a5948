#include "app/emote/panel/EmoteAddCategoryToggle.h"

#include "app/ui/graphics/RemotePicture.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> EmoteAddCategoryToggle::SetImageData(std::string before, std::string after,
                                            std::function<void()> callBack) {
  co_await WhenAll(
      {RemotePicture::ShowAsync(_baseImage, before), RemotePicture::ShowAsync(_enterImage, after)});
  if (IsDestroyed()) co_return;
  ShowValue();
  if (callBack) callBack();
}

void EmoteAddCategoryToggle::ReleaseAsset() {
  for (Image* image : {_baseImage.Get(), _enterImage.Get()}) {
    if (auto* picture = image->Get<RemotePicture>()) Destroy(picture);
    image->SetSprite(nullptr);
    image->SetActive(false);
  }
}

void EmoteAddCategoryToggle::ToggleEnterImageState(bool isEntered) {
  _baseImage->SetActive(!isEntered && _baseImage->GetSprite());
  _enterImage->SetActive(isEntered && _enterImage->GetSprite());
}

void EmoteAddCategoryToggle::ShowValue() {
  PanelTab::ShowValue();
  ToggleEnterImageState(IsOn());
}

}  // namespace Zorvan
