/*
 * Puts a guest into the demo city and gives avatar tests the means to dress, build and inspect.
 * Wearing turns item ids into an avatar and ItemsOf reads them back. Give and Spoil change what
 * the city hands out, so they come before the build that is to notice it. Shown and PictureOf look
 * into a finished model and count enabled meshes only, which is how tests tell a hidden part from
 * a visible one.
 */
#pragma once

#include <map>

#include "app/api/facade/NetworkClientInventory.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/user/AvatarData.h"
#include "app/user/CharacterData.h"
#include "app/user/MasterAvatarPartManager.h"
#include "app/user/SignedIn.h"
#include "engine/graphics/Texture.h"
#include "engine/json/Json.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Thing.h"
#include "tests/support/CityAppTest.h"
#include "tour/CityOperator.h"

namespace Zorvan {

// Items of the demo city.
namespace Wardrobe {
constexpr int ShortHair = 2011, Bob = 2012, PinkBob = 2115, Twintails = 2141, Wig = 2290;
constexpr int DarkSkin = 2063;
constexpr int Shirt = 3031, Hoodie = 3032, PhotoShirt = 3112, Jeans = 3041, Skirt = 3042;
constexpr int Socks = 3051, Sneakers = 3061, Overall = 3011, Cat = 3071, Robot = 3072;
constexpr int Hood = 4001, StrawHat = 4002, Beret = 4021, CatEars = 4023, Glasses = 4004;
constexpr int Firefly = 4009, Lantern = 4011, Fan = 4012, Earrings = 4013, NoPart = 7004;
}  // namespace Wardrobe

// A guest who has arrived in the city.
class AvatarTest : public CityAppTest {
 protected:
  AvatarTest() { App().ArriveAsGuest("Mika"); }

  template <class T>
  T Await(Task<T> task) {
    // Done before the wait, because the test takes the outcome itself, through Result.
    task.State()->MarkObserved();
    App().Until([&] { return !task.IsPending(); }, "a task");
    return task.Result();
  }
  static CharacterData& Own() { return SignedIn::Character(); }
  static Avatar Wearing(std::vector<std::int32_t> items) { return AvatarData{items}.ToAvatar(); }
  static std::vector<std::int32_t> ItemsOf(const Avatar& avatar) {
    std::vector<std::int32_t> items;
    for (const AvatarPart& part : avatar.AvatarParts) items.push_back(part.MasterItemId);
    return items;
  }

  // As a copy with this id; with a photo of one colour it is a gift.
  void Give(std::int32_t item, const std::string& copyId, std::optional<Color32> photo = {}) {
    // Always filled in, but handed over only with a photo. The pointer to it is used within the
    // call below, while this local still lives.
    const GiftedItemInfo gift{.FromUserName = "Ren", .PhotoUrl = copyId + ".png"};
    CityOperator(Town).Give({"", Own().ID}, item, {.ItemId = copyId, .Gift = photo ? &gift : nullptr});
    if (photo) {
      // The gift's PhotoUrl names this same file, so the picture has to be served under the copy's
      // id. It is 600 by 8, far from square, so tests can see that it was fitted.
      Town.Script().Always("/pictures/" + copyId + ".png",
                           CityScript::Status(200, Texture(600, 8, *photo).EncodePng()));
    }
    // Fetches the character anew, so that the copy is in Own()'s inventory when this returns.
    Await(NetworkClientInventory::Current().RequestUpdateCharacter());
  }

  // From now on the item's file can't be read.
  static void Spoil(std::int32_t item) {
    const std::string key(
        MainSystem::Instance()->MasterAvatarPartManager->TryGetMasterAvatarPartData(item)->AssetId);
    AssetLoader& files = AssetLoader::Current();
    // Replaces the item's file with one whose model doesn't exist. Each build that needs it then
    // adds to App().Failures, which the test has to empty. An item without a file fails right
    // here, in value().
    files.AddFile(files.Resolve<Thing>(key).value(), "root model=Nothing");
  }

  // The mesh of this name that is drawn; none when none is.
  static SkinnedMeshRenderer* Shown(SceneObject* model, std::string_view name) {
    for (auto* mesh : model->AllInChildren<SkinnedMeshRenderer>()) {
      if (mesh->IsEnabled() && mesh->Name() == name) return mesh;
    }
    return nullptr;
  }
  // The first match on an enabled mesh decides, by the material's exact name. Null when there is
  // none, so callers that look into the picture rely on the part being shown.
  static std::shared_ptr<Texture> PictureOf(SceneObject* model, std::string_view material) {
    for (auto* mesh : model->AllInChildren<SkinnedMeshRenderer>()) {
      for (const auto& one : mesh->SharedMaterials()) {
        if (mesh->IsEnabled() && one->Name == material) return one->MainTexture();
      }
    }
    return nullptr;
  }
};

}  // namespace Zorvan
