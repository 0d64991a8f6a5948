#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct RandomLotteryGetInfoRow {
  std::int32_t MasterNpcOmikujiRateId = 0;
  bool IsAlreadyGet = false;
  bool operator==(const RandomLotteryGetInfoRow&) const = default;
};

// A slip that can be drawn. One that the user has never had keeps its name to itself.
class RandomLotteryGetInfoItem : public ScrollItemBase<RandomLotteryGetInfoRow> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const RandomLotteryGetInfoRow& row) override;

 private:
  void OnClickButtonDetail();

  ELEMENT(Text, _name);
  ELEMENT(SceneObject, _alreadyGet);
  ELEMENT(SceneObject, _unGet);
  ELEMENT(Text, _unGetText);
  ELEMENT(Button, _buttonDetail);
};

}  // namespace Zorvan
