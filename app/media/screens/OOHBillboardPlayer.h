#pragma once

#include "app/masterdata/tables/PromotionTables.h"
#include "app/media/screens/OOHPromotion.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Puts a picture on all screens of its OOHPlayer.
class OOHBillboardPlayer : public OOHPromotion {
 public:
  void InitData(const MasterAreaPromoBillboard& data);

  // Fits the screen to a billboard and gives it its surface; false when there is none.
  static Task<bool> ShowAsync(Ref<Component> player, MasterAreaPromoBillboard data);

 private:
  Task<> PlayAsync(MasterAreaPromoBillboard data);
};

}  // namespace Zorvan
