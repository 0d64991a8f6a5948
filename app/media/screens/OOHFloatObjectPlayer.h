#pragma once

#include "app/masterdata/tables/PromotionTables.h"
#include "app/media/screens/OOHPromotion.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Lets something float in the air, where its asset puts it. It goes with its promotion.
class OOHFloatObjectPlayer : public OOHPromotion {
 public:
  void InitData(const MasterAreaPromoFloatObject& data);

 protected:
  void OnDestroyed() override;

 private:
  Task<> PlayAsync(std::string address);

  Ref<SceneObject> _object;
};

}  // namespace Zorvan
