#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct LotteryScrollData {
  enum class State { None = 0, Sold = 1, Applied = 2 };

  std::int32_t Id = 0;
  State CurrentState = State::None;
  Callback<void(std::int32_t id)> OnSelected;
  bool operator==(const LotteryScrollData&) const = default;
};

// A lottery or campaign with its banner, its term and whether one takes part already.
class LotteryScrollItem : public ScrollItemBase<LotteryScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LotteryScrollData& data) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _thumbnail);
  ELEMENT(Image, _applyImage);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _periodText);
  ELEMENT(SceneObject, _alreadyAppliedImage);
  ELEMENT(Text, _alreadyAppliedText);
};

}  // namespace Zorvan
