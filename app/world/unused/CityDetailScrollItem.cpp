/*
 * Shows one travel destination in a scroll list, laying the item out for a city or for any other
 * kind before filling in its texts and picture.
 */
#include "app/world/unused/CityDetailScrollItem.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void CityDetailScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
}

void CityDetailScrollItem::OnUpdateItemData(const CityDetailData& data) {
  const bool isCity = std::holds_alternative<CityMoveScrollData>(data);
  RectTransform::Of(Owner())->SetSize(Axis::Vertical, isCity ? _cityListHeight : _defaultHeight);
  _name->SetActive(!isCity);
  _description->SetActive(!isCity);
  std::visit(
      [this](const auto& destination) {
        _name->SetText(destination.Name);
        // Decided at compile time for each kind: one without a Description leaves the old text in
        // place.
        if constexpr (requires { destination.Description; })
          _description->SetPlainText(destination.Description);
        PictureSlot::Show(_thumbnail, PictureSource::Asset(destination.ThumbnailAddress));
      },
      data);
}

}  // namespace Zorvan
