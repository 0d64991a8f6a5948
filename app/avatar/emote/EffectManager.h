#pragma once

#include <string>
#include <vector>

#include "app/avatar/emote/EffectController.h"
#include "engine/core/Task.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

// Puts effects into the current scene and takes them away when they are finished.
//   const auto effect = co_await MainSystem::Instance()->EffectManager->GenerateEffectAsync(1, at);
//   effect->SetFinishSource(_emoteEnded);
class EffectManager : public Component {
 public:
  // Cancelled for an id that the master data does not have.
  Task<Ref<EffectController>> GenerateEffectAsync(int masterEffectId, Vector3 position,
                                                  Quaternion rotation = {}, CancelToken token = {});
  Task<Ref<EffectController>> GenerateEffectAsync(std::string address, Vector3 position,
                                                  Quaternion rotation = {}, CancelToken token = {});
  void Clear();
  void OnEffectFinished(EffectController* controller);

 private:
  std::vector<Ref<EffectController>> _effects;
};

}  // namespace Zorvan
