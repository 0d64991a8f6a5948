/*
 * Moves the active skinned meshes of a loaded part onto the body and binds them to its bones, then
 * destroys what is left of the part. The renderers are listed under the part's category, where the
 * skin builder finds them. A gift's photo is fetched last and put on the meshes whose material has
 * a place for it.
 */
#include "app/avatar/assembly/CostumePartBuilder.h"

#include "app/assets/textures/TextureProcessingManager.h"
#include "app/avatar/assembly/SkinTextures.h"
#include "app/core/MainSystem.h"
#include "engine/core/Tasks.h"
#include "engine/render/SkinnedMeshRenderer.h"

namespace Zorvan {

namespace {

// Along each side of the square on the chest.
constexpr int PrintPixels = 512;

// The meshes are collected before the loop, so moving them does not disturb the walk through the
// part. They have to leave it here because BuildAsync destroys it.
std::vector<Ref<Renderer>> Dress(AvatarStructure& structure, SceneObject& part) {
  const AvatarStructure::Near near(*structure.Body);
  std::vector<Ref<Renderer>> meshes;
  for (SkinnedMeshRenderer* mesh : ActiveWithin<SkinnedMeshRenderer>(part)) {
    mesh->Owner()->SetParent(structure.Body);
    structure.Skeleton.BoneSwitch(*mesh, BodySkeleton::Keep::WorldPose);
    meshes.emplace_back(mesh);
  }
  return meshes;
}

// Every wearer in a crowd keeps a photo in memory. Block compression would save nothing here: the
// graphics drivers of desktops unpack the formats of OpenGL ES again.
Task<std::shared_ptr<Texture>> CompressAsync(std::shared_ptr<Texture> photo) {
  if (std::max(photo->Width(), photo->Height()) <= PrintPixels) co_return photo;
  // Each side is limited by itself, so 1024 by 768 becomes 512 by 512, and 300 by 800 becomes 300
  // by 512.
  co_return co_await OnWorker([photo] {
    return photo->Scaled(std::min(photo->Width(), PrintPixels),
                         std::min(photo->Height(), PrintPixels));
  });
}

Task<> PrintPhotoAsync(Ref<Renderer> mesh, std::string url, CancelToken token) {
  const std::shared_ptr<Material> cloth = mesh ? mesh->SharedMaterial() : nullptr;
  if (!cloth || !SkinTextures::Shows(*cloth, SkinTextures::PhotoMaterial)) co_return;
  const auto photo =
      co_await MainSystem::Instance()->TextureProcessingManager->DownloadOrLoadTextureAsync(url);
  const auto print = co_await CompressAsync(photo);
  // The mesh may have gone during the two waits. Its own material is taken only after them, so the
  // photo does not show on others that share the cloth.
  if (!mesh || token.IsCanceled()) throw Canceled();
  SkinTextures::ApplyTexture(*mesh->OwnMaterial(), print);
}

}  // namespace

Task<> CostumePartBuilder::BuildAsync(Equip equip, Structure structure, CancelToken token) const {
  const auto part = co_await InstancePartAsync(structure, std::string(equip.Part.AssetId), token);
  // The springs are copied while the part that holds them still exists.
  CopySpringBone(*structure, *part);
  const std::vector<Ref<Renderer>> meshes = Dress(*structure, *part);
  structure->ItemRenderers[equip.Part.AvatarPartCategory] = meshes;
  Destroy(part);

  const auto gift = equip.ItemDetails ? equip.ItemDetails->GiftedItemInfo : nullptr;
  if (!gift || gift->PhotoUrl.empty()) co_return;
  for (const Ref<Renderer>& mesh : meshes) {
    co_await OrNone(PrintPhotoAsync(mesh, gift->PhotoUrl, token), token);
  }
}

}  // namespace Zorvan
