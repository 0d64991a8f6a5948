#pragma once

#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

// Behind a stage, without anything of the global UI but what the area itself allows.
class BackstageScene : public MasterAreaControlSceneBase {
 public:
  struct SceneParams : MasterAreaSceneParams {
    explicit SceneParams(Box<Zorvan::MasterArea> area) : MasterAreaSceneParams(std::move(area)) {}
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override {
    co_await MasterAreaControlSceneBase::InitializeAsync(ParamsAs<SceneParams>(param), token);
  }

 protected:
  GlobalUISetting CreateGlobalUISetting() override { return {}; }
};

}  // namespace Zorvan
