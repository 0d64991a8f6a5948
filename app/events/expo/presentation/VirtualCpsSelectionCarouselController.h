#pragma once

#include "app/events/expo/presentation/MasterCps.h"
#include "app/ui/lists/Carousel.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A choice as a picture, which is larger the nearer it is to the middle.
class VirtualCpsSelectionCarouselViewCell : public ScrollItemBase<CpsSelectionCarouselItem>,
                                            public ICarouselCell {
 public:
  void OnPositionUpdated(float place) override;

 private:
  void OnUpdateItemData(const CpsSelectionCarouselItem& item) override;

  ELEMENT(SceneObject, _card);
  ELEMENT(Image, _image);
  ELEMENT(Text, _labelText);
};

// Pictures side by side; the button takes the one in the middle.
class VirtualCpsSelectionCarouselController : public Component {
 public:
  Task<CpsSelectionCarouselItem> DisplaySelectionAsync(std::string titleKey,
                                                       std::string descriptionKey,
                                                       std::vector<CpsSelectionCarouselItem> items,
                                                       CancelToken token);

 protected:
  void OnCreate() override;

 private:
  Ref<CanvasGroup> _canvasGroup;

  ELEMENT(Text, _titleText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Carousel<VirtualCpsSelectionCarouselViewCell>, _carouselView);
  ELEMENT(Button, _selectButton);
};

}  // namespace Zorvan
