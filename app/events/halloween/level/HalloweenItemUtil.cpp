/*
 * Loads the kinds of rubbish from the master table and keeps them in static storage as two
 * parallel lists, data and models. Initialize empties both and fills them row by row, so readers
 * have to wait until its task is done. Effect meshes are copied below a parent that the factory
 * provides, so the factory must exist during loading.
 */
#include "app/events/halloween/level/HalloweenItemUtil.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/events/halloween/level/EventLocalGenerate.h"
#include "app/events/halloween/level/HalloweenItemFactory.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023RubbishController.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

// Both lists must keep the same length and order, as callers use one index for the two.
struct RubbishKinds {
  std::vector<std::shared_ptr<const RubbishItemData>> Data;
  std::vector<std::shared_ptr<Thing>> Models;
};

AppStatic<RubbishKinds> rubbishKinds;

Task<std::shared_ptr<Thing>> LoadThing(std::string key, CancelToken token) {
  const auto thing =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Thing>(key, token);
  // The asset is released by key right away; from here the returned shared pointer holds the
  // thing.
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(key);
  co_return thing;
}

}  // namespace

const std::vector<std::shared_ptr<const RubbishItemData>>& HalloweenItemUtil::RubbishDataList() {
  return rubbishKinds->Data;
}

const std::vector<std::shared_ptr<Thing>>& HalloweenItemUtil::ModelList() {
  return rubbishKinds->Models;
}

Task<> HalloweenItemUtil::Initialize(CancelToken token) {
  *rubbishKinds = {};
  co_await SetItemData(token);
}

Task<> HalloweenItemUtil::SetItemData(CancelToken token) {
  std::int32_t position = 0;
  for (const MasterHalloween2023Rubbish* row :
       MasterDataManager::Current().Halloween2023Rubbish->Data()) {
    // Counted before loading, so a kind that is left out leaves a gap: if the second of four rows
    // fails, the types are 0, 2 and 3.
    const std::int32_t type = position++;
    const std::shared_ptr<Thing> model = co_await OrNone(LoadThing(row->AssetId, token), token);
    if (!model) continue;
    // AddPower grows with the row: 30 for the first, 31 for the second.
    RubbishItemData data{.Id = row->Id,
                         .Type = type,
                         .AssetsId = row->AssetId,
                         .Score = row->Score,
                         .AddPower = type + 30};
    for (const String& effect : {row->EffectAssetId1, row->EffectAssetId2, row->EffectAssetId3}) {
      if (effect.empty()) continue;
      const auto renderer = co_await OrNone(LoadMeshRenderer(effect, token), token);
      if (renderer) data.EffectRendererList.push_back(renderer);
    }
    // Added only after all loading for the row, with no co_await between the two lists, so no
    // waiting task finds them at different lengths.
    rubbishKinds->Models.push_back(model);
    rubbishKinds->Data.push_back(std::make_shared<const RubbishItemData>(std::move(data)));
  }
}

Task<Ref<MeshRenderer>> HalloweenItemUtil::LoadMeshRenderer(std::string assetId,
                                                            CancelToken token) {
  const std::shared_ptr<Thing> thing = co_await LoadThing(assetId, token);
  // Looked up after the load, since the factory may have gone in the meantime.
  const auto factory = HalloweenItemFactory::Instance();
  if (!thing || !factory) co_return nullptr;
  SceneObject* original = thing->InstantiateInactive(factory->EffectRendererParent());
  auto* renderer = original->GetInChildren<MeshRenderer>(true);
  // Nobody would hold a copy without a mesh, and it would stay below the parent.
  if (!renderer) Destroy(original);
  co_return renderer;
}

}  // namespace Zorvan
