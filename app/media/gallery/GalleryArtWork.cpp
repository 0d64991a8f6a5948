/*
 * Lets a picture in the gallery change its texture, measure itself and report the player in its
 * zone. The first frame takes both texture names from the material, and callers pass one of them
 * to ApplyTextureAsync, which loads it, swaps it in and releases what is no longer shown. Right
 * and Width are worked out from the mesh when first asked for and then kept; Height builds on
 * Width.
 */
#include "app/media/gallery/GalleryArtWork.h"

#include <algorithm>
#include <cmath>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/MainSystem.h"
#include "app/media/gallery/POVCameraConfineVolume.h"
#include "engine/graphics/Texture.h"
#include "engine/render/MeshRenderer.h"

namespace Zorvan {

namespace {

constexpr std::string_view ITEM_MESH = "displayitems_mesh";
constexpr float Epsilon = 0.01f;

bool IsNear(float a, float b) {
  return std::abs(a - b) <= Epsilon;
}

}  // namespace

void GalleryArtWork::OnFirstFrame() {
  const MeshRenderer* mesh = ItemMesh();
  const auto picture =
      mesh && mesh->SharedMaterial() ? mesh->SharedMaterial()->MainTexture() : nullptr;
  // Without a picture both names stay empty, and LoadAssetAsync ignores an empty key.
  if (!picture) return;
  TextureName = picture->Name;
  HDTextureName = TextureName + "_hd";
}

MeshRenderer* GalleryArtWork::ItemMesh() const {
  for (SceneObject* part : Owner()->Descendants()) {
    if (part->Name().find(ITEM_MESH) != std::string::npos) return part->Get<MeshRenderer>();
  }
  return nullptr;
}

Task<> GalleryArtWork::ApplyTextureAsync(std::string newAddress) {
  const std::string before = co_await LoadAssetAsync(std::move(newAddress));
  // This is the texture that was replaced or, if a later call has overtaken this one, the texture
  // just loaded.
  if (!before.empty()) MainSystem::Instance()->RemoteAssets->ReleaseAsset(before);
}

Task<std::string> GalleryArtWork::LoadAssetAsync(std::string key) {
  // Counted before the early returns, so that asking for the picture already shown also calls off
  // one that is still loading. With A shown, a call for B and then one for A leave A there, and B
  // is released when it comes.
  const int turn = ++_turn;
  const Ref<MeshRenderer> mesh = ItemMesh();
  if (key.empty() || !mesh || !mesh->SharedMaterial()) co_return "";
  const auto shown = mesh->SharedMaterial()->MainTexture();
  if (shown && shown->Name == key) co_return "";
  const auto picture =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Texture>(key, LifeToken());
  if (!picture) co_return "";
  // Nobody waits for this one any more.
  if (turn != _turn) co_return key;
  const std::shared_ptr<Material> material = mesh->OwnMaterial();
  const std::string before = material->MainTexture() ? material->MainTexture()->Name : "";
  material->SetMainTexture(picture);
  co_return before;
}

Vector3 GalleryArtWork::Right() {
  const MeshRenderer* renderer = ItemMesh();
  if (_right != Vector3() || !renderer || !renderer->GetMesh()) return _right;
  const MeshData& mesh = renderer->GetMesh()->Data();
  Vector3 lowerLeft, lowerRight;
  // Looks for the lower corners by their texture coordinates, (0, 0) and (1, 0), among the first
  // four vertices. If neither is there, the direction stays zero and the next call tries again.
  for (std::size_t i = 0; i < std::min<std::size_t>(4, mesh.Uvs.size()); ++i) {
    if (!IsNear(mesh.Uvs[i].Y, 0)) continue;
    if (IsNear(mesh.Uvs[i].X, 0)) lowerLeft = mesh.Positions[i];
    if (IsNear(mesh.Uvs[i].X, 1)) lowerRight = mesh.Positions[i];
  }
  const Vector3 direction = lowerRight - lowerLeft;
  if (direction.Length() > 1e-5f) _right = Owner()->TransformDirection(direction.Normalized());
  return _right;
}

float GalleryArtWork::Width() {
  if (_width > 0) return _width;
  const MeshRenderer* renderer = ItemMesh();
  if (!renderer) return 0;
  const Vector3 size = renderer->WorldBounds().Size(), right = Right();
  // Projects the world-aligned bounds onto the work's own direction. A flat work 2 wide, turned by
  // 45 degrees, has bounds of 1.414 in X and Z; with a direction of (0.707, 0, 0.707) that gives 1
  // + 1 = 2.
  _width = std::abs(size.X * right.X) + std::abs(size.Y * right.Y) + std::abs(size.Z * right.Z);
  return _width;
}

float GalleryArtWork::Height() {
  const MeshRenderer* renderer = ItemMesh();
  const float width = Width();
  if (!renderer) return 0;
  // Pythagoras on the diagonal of the bounds. If that work is 1.5 high, the square is 2 + 2.25 + 2
  // = 6.25, less 4 leaves 2.25, and the root is 1.5. The lower bound of 0 keeps rounding from
  // giving the root a negative number.
  return std::sqrt(std::max(0.f, renderer->WorldBounds().Size().SqrLength() - width * width));
}

bool GalleryArtWork::IsPlayer(const Collider& other) {
  const auto* character = other.Get<CharacterBase>();
  return character && character->IsUserControl();
}

void GalleryArtWork::OnTriggerEnter(Collider& other) {
  if (IsPlayer(other)) OnColliderEnter.Invoke(Owner());
}
void GalleryArtWork::OnTriggerStay(Collider& other) {
  if (IsPlayer(other)) OnColliderStay.Invoke(Owner());
}
void GalleryArtWork::OnTriggerExit(Collider& other) {
  if (IsPlayer(other)) OnColliderExit.Invoke(Owner());
}

}  // namespace Zorvan
