#pragma once

#include <cstdint>

#include "app/masterdata/tables/HalloweenTables.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A title that can be earned, as somebody sees it who holds one of them.
struct Halloween2023TitleRow {
  const MasterHalloween2023Title* MasterTitle = nullptr;
  // None when even the first one is still to be earned.
  const MasterHalloween2023Title* CurrentTitle = nullptr;
  std::int32_t EventPoint = 0;

  bool operator==(const Halloween2023TitleRow&) const = default;
};

class Halloween2023EventRankListScrollItem : public ScrollItemBase<Halloween2023TitleRow> {
 private:
  void OnUpdateItemData(const Halloween2023TitleRow& row) override;
  const Color& RankTextColor(std::int32_t id) const;

  ELEMENT(SceneObject, _selectBg);
  ELEMENT(Image, _titleImage);
  ELEMENT(Text, _titleNameText);
  ELEMENT(Text, _pointText);
  TUNED(Color, _disableColor, Color::Rgb(0x8f83ad));
  TUNED(Color, _whiteColor, Color::White());
  TUNED(Color, _yellowColor, Color::Rgb(0xffd35c));
  TUNED(Color, _redColor, Color::Rgb(0xff8a5c));
};

}  // namespace Zorvan
