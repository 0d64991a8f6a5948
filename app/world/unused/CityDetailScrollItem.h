/*
 * Declares a list item that takes a destination of one of four kinds as a variant, so that one
 * item class can show them all.
 */
#pragma once

#include <variant>

#include "app/ui/lists/ScrollItemBase.h"
#include "app/world/move/menu/MoveScrollData.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

using CityDetailData = std::variant<CityMoveScrollData, RecommendMoveScrollData, LiveMoveScrollData,
                                    HotLiveMoveScrollData>;

// A destination of any kind, only to be looked at.
class CityDetailScrollItem : public ScrollItemBase<CityDetailData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const CityDetailData& data) override;

 private:
  // The item's height for CityMoveScrollData, which shows neither name nor description; the other
  // three kinds get _defaultHeight.
  static constexpr float _cityListHeight = 440;
  static constexpr float _defaultHeight = 330;

  ELEMENT(Button, _button);
  ELEMENT(Image, _thumbnail);
  ELEMENT(Text, _name);
  ELEMENT(Text, _description);
};

}  // namespace Zorvan
