/*
 * Builds the rows of two lists from one template. The data type and the member that holds the
 * callback are its arguments, so a click runs from the button through the row's data to the
 * callback stored there.
 */
#pragma once

#include "app/realtime/unused/CityGroupScrollData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"

namespace Zorvan {

struct CityFriendScrollData {
  std::int32_t Id = 0;
  std::string GroupName;
  std::uint32_t GroupMemberCount = 0;
  Callback<void(const CityFriendScrollData&)> OnSelected;

  bool operator==(const CityFriendScrollData&) const = default;
};

// A button that hands its row to the row's own callback.
template <class TData, auto Chosen>
class ChatGroupRow : public ScrollItemBase<TData> {
 protected:
  void OnCreate() override {
    _button->AddClickSeEvent(Se::Ok);
    _button->OnClick.AddListener([this] {
      // The row is looked up at the click, not captured at creation, so the item acts for the data
      // it has then. Without a row nothing happens.
      if (const auto row = this->Row()) ((*row).*Chosen)(*row);
    });
  }
  void OnUpdateItemData(const TData&) override {}

 private:
  ELEMENT(Button, _button);
};

class CityFriendScrollItem
    : public ChatGroupRow<CityFriendScrollData, &CityFriendScrollData::OnSelected> {};
class CityGroupScrollItem
    : public ChatGroupRow<CityGroupScrollData, &CityGroupScrollData::OnSelect> {};

}  // namespace Zorvan
