/*
 * Puts the loaded model of an item on the avatar in the preview and notes in its ChangeParts
 * record what was added. Clothes go through PutOnAsync, which binds their skinned meshes to the
 * avatar's skeleton and then gives them the current skin. Accessories go through AttachAsync,
 * which hangs the whole model at an attach point. Both return false when the key has no model, and
 * AttachAsync also when no point fits.
 */
#include <algorithm>

#include "app/assets/textures/TextureProcessingManager.h"
#include "app/avatar/assembly/LoadFor.h"
#include "app/avatar/assembly/SkinTextures.h"
#include "app/avatar/editor/preview/AvatarModelLoader.h"
#include "engine/animation/Animator.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Thing.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

// How the model of an item becomes part of the preview.

// None for a key that nobody has. What is loaded stays until the editor closes.
template <class T>
Task<std::shared_ptr<T>> AvatarModelLoader::LoadPartsAssetAsync(std::string path, Loading loading) {
  if (!AssetLoader::Current().Has(path)) co_return nullptr;
  if (loading == Loading::AtOnce) co_return LoadFor<T>(*Owner(), path);
  co_return co_await LoadForAsync<T>(Owner(), path, LifeToken());
}

Task<bool> AvatarModelLoader::PutOnAsync(Record record, Loading loading) {
  const auto asset = co_await LoadPartsAssetAsync<Thing>(record->PartsInfo.DataPath, loading);
  if (!asset) co_return false;
  SceneObject* part = asset->Instantiate(_createAvatar);
  // Clears position and rotation but keeps the scale that the model brings.
  part->SetLocalPose({}, {}, part->LocalScale());
  const auto found = ActiveWithin<SkinnedMeshRenderer>(*part);
  // Gathered before SetupCreateMesh moves the meshes out of the part; the list is needed again for
  // the skin.
  const Meshes meshes(found.begin(), found.end());
  CopySpringBone(*part, *record);
  for (const Ref<SkinnedMeshRenderer>& mesh : meshes) SetupCreateMesh(*mesh, *record);
  // By now the meshes hang below the avatar and the springs are copied. Destroyed any earlier, the
  // part would take its meshes with it.
  Destroy(part);

  // New meshes come with textures of their own, so the skin that is worn has to be applied to them
  // again. Without a texture part they keep theirs.
  const std::vector<Record> skins = RecordsOf(EnumPartsType::TextureParts);
  if (!skins.empty()) co_await SetupPartsSkin(meshes, skins[0]->PartsInfo.DataPath, loading);
  co_return true;
}

void AvatarModelLoader::SetupCreateMesh(SkinnedMeshRenderer& mesh, ChangeParts& record) {
  std::ranges::copy(_skeleton.BoneSwitch(mesh, BodySkeleton::Keep::LocalPose),
                    std::back_inserter(record.CreateBone));
  // A mesh that matches a piece of the base body goes below the same parent as that piece, any
  // other directly below the avatar.
  const SkinnedMeshRenderer* replaced = FindBaseMesh(mesh.Name());
  mesh.Owner()->SetParent(replaced ? replaced->Owner()->Parent() : _createAvatar.Get());
  record.CreatePartsModel.emplace_back(mesh.Owner());
}

SkinnedMeshRenderer* AvatarModelLoader::FindBaseMesh(std::string_view piece) const {
  for (const Ref<SkinnedMeshRenderer>& mesh : _targetMesh) {
    // An empty name counts as no match, since it is contained in every name.
    if (!piece.empty() && NameContains(mesh, piece)) return mesh;
  }
  return nullptr;
}

// Each part has collider groups of its own here, which go with it.
void AvatarModelLoader::CopySpringBone(SceneObject& part, ChangeParts& record) {
  std::map<std::string, Ref<SpringBoneColliderGroup>> onBody;
  for (const auto* group : part.AllInChildren<SpringBoneColliderGroup>(true)) {
    SceneObject* bone = _skeleton.First(group->Name());
    if (!bone) continue;
    auto* copy = bone->Add<SpringBoneColliderGroup>();
    copy->Colliders = group->Colliders;
    // Of two groups with the same name the first copy serves the springs; the second is still
    // recorded, so that it goes with the part too.
    onBody.try_emplace(group->Name(), copy);
    record.CreateSpringParts.emplace_back(copy);
  }
  for (auto* source : part.AllInChildren<SpringBone>(true)) {
    SpringBone* copy = _skeleton.CopySpring(*source, *_secondary);
    for (Ref<SpringBoneColliderGroup>& group : copy->ColliderGroups) {
      // The part and its groups are destroyed after this, so the copied spring is turned to the
      // group of the same name on the body. A group without a copy there stays as CopySpring left
      // it.
      if (group && onBody.contains(group->Name())) group = onBody[group->Name()];
    }
    record.CreateSpringParts.emplace_back(copy);
  }
}

Task<> AvatarModelLoader::SetupPartsSkin(Meshes meshes, std::string skin, Loading loading) {
  using namespace SkinTextures;
  // Collected before the first wait. The shared pointers keep the materials alive while textures
  // load, even if a mesh goes away meanwhile.
  Renderer::MaterialList materials;
  for (const auto& mesh : meshes) {
    std::ranges::copy(mesh->OwnMaterials(), std::back_inserter(materials));
  }
  for (const std::shared_ptr<Material>& material : materials) {
    if (!material) continue;
    for (const std::string_view code : BasePartCodes) {
      if (!Shows(*material, code)) continue;
      ApplyTexture(*material,
                   co_await LoadPartsAssetAsync<Texture>(BasePartKey(skin, code), loading));
    }
    for (const std::string_view code : FacePartCodes) {
      // FacePartKey may give no key for a material, which then keeps the texture it has.
      const auto key = Shows(*material, code) ? FacePartKey(skin, *material) : std::nullopt;
      if (key) ApplyTexture(*material, co_await LoadPartsAssetAsync<Texture>(*key, loading));
    }
  }
}

Task<> AvatarModelLoader::SetTextureFromURL(std::string url, Record parts) {
  if (url.empty()) co_return;
  const auto photo =
      co_await MainSystem::Instance()->TextureProcessingManager->DownloadOrLoadTextureAsync(url);
  // The part may have been taken off during the download; its materials are then left alone.
  if (parts->IsDestroyed) co_return;
  for (const std::shared_ptr<Material>& material : parts->Materials()) {
    if (material && SkinTextures::Shows(*material, SkinTextures::PhotoMaterial)) {
      SkinTextures::ApplyTexture(*material, photo);
    }
  }
  // The white texture is not the part's own, so it stays out of the objects listed for
  // destruction.
  if (photo != Texture::White()) parts->DestructObjects.push_back(photo);
}

Task<bool> AvatarModelLoader::AttachAsync(Record record, Loading loading) {
  const auto asset = co_await LoadPartsAssetAsync<Thing>(record->PartsInfo.DataPath, loading);
  // The point is looked for only when there is a model, so the one check below covers both
  // failures.
  SceneObject* point = asset ? SearchAttachBone(record->PartsInfo) : nullptr;
  if (!point) co_return false;
  SceneObject* accessory = asset->Instantiate(point);
  accessory->SetLocalPose({}, {}, accessory->LocalScale());
  record->CreatePartsModel.emplace_back(accessory);
  co_return true;
}

// Ear_L is at the first "ear_…" that has "_L" in its name.
SceneObject* AvatarModelLoader::SearchAttachBone(const CreateAvatarEquipItem& equipItem) const {
  const std::string category = NameOf(equipItem.AttachCategory);
  const std::string place = Ascii::Lower(category.substr(0, category.find('_')));
  // Lowering keeps the length, so the size of place is also where the side begins: "Ear_L" splits
  // at 3 into "ear" and "_L". A name without an underscore becomes the place as a whole and leaves
  // the side empty.
  const std::string side = category.substr(place.size());
  for (const Ref<SceneObject>& point : _skeleton.AttachPoints()) {
    const std::string& name = point->Name();
    // The whole section before the underscore has to be equal, so "ear" does not match
    // "earring_L". Only the category was lowered, so the point's own name must begin in lower
    // case.
    if (name.substr(0, name.find('_')) == place && NameContains(point, side)) return point;
  }
  return nullptr;
}

Task<Ref<SceneObject>> AvatarModelLoader::InstantiateBodyAsync(std::string path,
                                                               CancelToken token) {
  const auto asset = co_await LoadPartsAssetAsync<Thing>(path, Loading::Awaited);
  // A cancel during the load ends here, before anything is instantiated, so no unwanted body stays
  // in the scene.
  token.ThrowIfCanceled();
  if (!asset) co_return nullptr;
  // Placed beside the current avatar and not below it, so it does not depend on that object; it
  // takes over the animator controller if the avatar has an Animator.
  SceneObject* body = asset->Instantiate(Vector3(), {}, _createAvatar->Parent());
  if (const auto* base = _createAvatar->Get<Animator>()) {
    body->GetOrAdd<Animator>()->SetController(base->Controller());
  }
  co_return body;
}

}  // namespace Zorvan
