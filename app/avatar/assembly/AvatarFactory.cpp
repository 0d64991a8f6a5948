/*
 * Builds a dressed avatar step by step: the body first, then all parts at once, then the hiding of
 * what they cover, the skin and the shadow. The parts share one AvatarStructure, in which builders
 * note what they put on and the later steps look it up. After each wait the body may be gone, so
 * it is tested again before use.
 */
#include "app/avatar/assembly/AvatarFactory.h"

#include "app/avatar/assembly/AccessoriesPartBuilder.h"
#include "app/avatar/assembly/CostumePartBuilder.h"
#include "app/avatar/assembly/FacePartBuilder.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/assembly/SkinBuilder.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "engine/core/Tasks.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace AvatarFactory {

namespace {

// So far out neighbouring floats are 1 / 128 apart, which is why AvatarStructure::Near brings the
// body back for measuring.
constexpr Vector3 WaitingPlace{0, 100000, 0};

const AvatarPartBuilder& BuilderOf(EnumAvatarPartCategory category) {
  const AvatarPartBuilder* const builders[] = {
      &GetAvatarPartBuilder<SkinBuilder>(), &GetAvatarPartBuilder<FacePartBuilder>(),
      &GetAvatarPartBuilder<CostumePartBuilder>(), &GetAvatarPartBuilder<AccessoriesPartBuilder>()};
  for (const AvatarPartBuilder* builder : builders) {
    // The first mask that holds the category wins. A category in none of them gets the default
    // builder, which adds nothing and succeeds.
    if (BitMask::Contain(builder->TargetMask(), category)) return *builder;
  }
  return GetAvatarPartBuilder<DefaultAvatarPartBuilder>();
}

// What can't be put on is left out; then the body under it must not hide.
Task<bool> EquipItemAsync(AvatarEquipData::Equip equip, AvatarPartBuilder::Structure structure,
                          CancelToken token) {
  // Nothing to load still counts as worn, so the part's exclusions are applied.
  if (equip.Part.AssetId.empty()) co_return true;
  const AvatarPartBuilder& builder = BuilderOf(equip.Part.AvatarPartCategory);
  // Kept as a task of its own, because its status tells afterwards whether it succeeded; OrNone
  // lets the avatar go on without the part.
  const Task<> building = builder.BuildAsync(equip, structure, token);
  co_await OrNone(building, token);
  co_return building.Status() == TaskStatus::Succeeded;
}

// A body that is lost gives way to the usual one. Without that somebody is there, but not seen.
Task<std::shared_ptr<Thing>> LoadBodyAsync(std::string& assetAddress) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  const auto body = co_await OrNone(assets.LoadAssetAsync<Thing>(assetAddress), {});
  if (body && AvatarPartBuilder::IsWearable(*body)) co_return body;
  if (body) MainSystem::Instance()->RemoteAssets->ReleaseAsset(assetAddress);
  if (assetAddress == AvatarEquipData::ADULT_AVATAR_BODY) co_return std::make_shared<Thing>();
  // The address is the caller's own variable. It has to name the body that is really used, as
  // CreateBodyAsync releases the asset by it.
  assetAddress = AvatarEquipData::ADULT_AVATAR_BODY;
  co_return co_await MainSystem::Instance()->RemoteAssets->LoadOrEmptyAsync<Thing>(assetAddress);
}

}  // namespace

Task<Ref<SceneObject>> CreateAvatarAsync(const Avatar& avatar, Ref<SceneObject> parent,
                                         CancelToken token) {
  return CreateAvatarAsync(AvatarEquipData(avatar), parent, token);
}

Task<Ref<SceneObject>> CreateAvatarAsync(AvatarEquipData equipData, Ref<SceneObject> parent,
                                         CancelToken callerToken) {
  const auto body = co_await CreateBodyAsync(equipData.BodyAssetPath, parent, callerToken);
  // Ends the loading of parts when the caller cancels or when the body is destroyed, whichever
  // comes first.
  const CancelSource building = CancelSource::Linked({callerToken, body->LifeToken()});
  const CancelToken token = building.Token();
  const auto structure = std::make_shared<AvatarStructure>(*body);
  // Done now, while the list holds only the body's own meshes.
  structure->ModifyHeadPartsRenderersBounds();

  std::vector<Task<bool>> parts;
  for (const auto& equip : equipData.EquipItems) {
    parts.push_back(EquipItemAsync(equip, structure, token));
  }
  // Hiding waits for all parts, because it looks up what others have put on; one still loading
  // would be missed and stay visible. If the second of three items fails, isWorn is true, false,
  // true, and only its exclusions are skipped.
  const std::vector<bool> isWorn = co_await WhenAll(std::move(parts));
  if (!body) throw Canceled();
  for (std::size_t i = 0; i < isWorn.size(); ++i) {
    if (isWorn[i]) structure->HidePartIfNeeded(equipData.EquipItems[i].Part);
  }
  if (equipData.Skin) co_await EquipItemAsync({*equipData.Skin, nullptr}, structure, token);
  if (!body) throw Canceled();
  // Needs the shoes in ItemRenderers, so it can't move before the parts.
  structure->ModifyFoodPartsRenderers();

  co_await OrNone(SetUpShadowAsync(body, token), token);
  SceneObjectExtensions::Identify(*body);
  co_return body;
}

Task<Ref<SceneObject>> CreateBodyAsync(std::string assetAddress, Ref<SceneObject> parent,
                                       CancelToken token) {
  // Noted before the waits: a parent that has been destroyed reads as null, just like one that was
  // never given.
  const bool hasParent = parent != nullptr;
  const auto model = co_await LoadBodyAsync(assetAddress);
  const bool hasTurn = co_await WithoutCancel(AvatarPartBuilder::TakeTurnAsync(token));
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  if (!hasTurn || (hasParent && !parent)) {
    // No body exists yet that could hold the asset, so it is given back by hand. From Create on,
    // the body's end does that.
    assets.ReleaseAsset(assetAddress);
    throw Canceled();
  }
  SceneObject* body = model->Instantiate(WaitingPlace, {}, parent);
  RemoteAssetAutoRelease::Create(assets, body, assetAddress);
  co_return body;
}

Task<> SetUpShadowAsync(Ref<SceneObject> body, CancelToken token) {
  // Comes after all parts are on, so that their renderers are switched off too.
  SetShadowCastingMode(*body, ShadowMode::Off);
  const auto shadow = co_await LoadForAsync<Thing>(body, ShadowKey, token);
  shadow->Instantiate(body);
}

void SetShadowCastingMode(SceneObject& body, ShadowMode mode) {
  for (Renderer* renderer : ActiveWithin<Renderer>(body)) renderer->Shadows = mode;
}

}  // namespace AvatarFactory

}  // namespace Zorvan
