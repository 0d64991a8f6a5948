/*
 * Creates effects by id or by address and keeps a list of those still running. The id is only a
 * way to the address, so both calls end in the same code. Each effect gets an EffectController,
 * whose finish signal brings it back to OnEffectFinished to be removed and destroyed.
 */
#include "app/avatar/emote/EffectManager.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEffectController.h"

namespace Zorvan {

Task<Ref<EffectController>> EffectManager::GenerateEffectAsync(int masterEffectId, Vector3 position,
                                                               Quaternion rotation,
                                                               CancelToken token) {
  const MasterEffect* record =
      MasterDataManager::Current().Effect->TryGetRecordById(masterEffectId);
  // An unknown id ends like a cancelled call, so callers need no separate case for it.
  if (!record) throw Canceled();
  co_return co_await GenerateEffectAsync(std::string(record->Name), position, rotation, token);
}

Task<Ref<EffectController>> EffectManager::GenerateEffectAsync(std::string address,
                                                               Vector3 position,
                                                               Quaternion rotation,
                                                               CancelToken token) {
  const Ref<SceneObject> instance = co_await MainSystem::Instance()->RemoteAssets->InstantiateAsync(
      address, nullptr, true, token);
  instance->SetPositionAndRotation(position, rotation);
  const Ref<EffectController> effect = instance->Add<EffectController>();
  // Subscribed before the effect is handed out, so that its finish can't be missed.
  effect->FinishObservable().Subscribe(
      this, [this](EffectController* finished) { OnEffectFinished(finished); });
  // Those that went with their scene have told nobody.
  std::erase(_effects, nullptr);
  _effects.push_back(effect);
  co_return effect;
}

void EffectManager::Clear() {
  // The list is emptied first, so nothing that destroying sets off can change the one being
  // walked.
  for (const Ref<EffectController>& effect : std::exchange(_effects, {})) {
    // An effect may have gone with its scene, which leaves its reference null.
    if (effect) Destroy(effect->Owner());
  }
}

void EffectManager::OnEffectFinished(EffectController* controller) {
  // Taken off the list while the pointer is still good, then destroyed.
  std::erase(_effects, controller);
  Destroy(controller->Owner());
}

}  // namespace Zorvan
