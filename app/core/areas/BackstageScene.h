#pragma once

#include "app/core/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

// Behind a stage, without anything of the global UI but what the area itself allows.
class BackstageScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    explicit SceneParams(Box<Zorvan::MasterArea> area) : MasterAreaSceneParams(std::move(area)) {}
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
    Enter<SceneParams>(param);
    co_return;
  }

 protected:
  GlobalUISetting CreateGlobalUISetting() override { return {}; }
};

}  // namespace Zorvan
