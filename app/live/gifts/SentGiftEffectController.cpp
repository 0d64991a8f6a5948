/*
 * Piles the pictures of given gifts over an avatar and plays their effects on it, both for the
 * same number of seconds. Show finds or adds the giver's controller, and Display starts up to two
 * tasks, one for the picture and one for the effects, which later clear away what they made. Both
 * count in _running, which Display holds against MostAtOnce. The icon tasks also share
 * _displayingIconObjects, where the index of an icon decides its height, so a removal makes those
 * above slide down.
 */
#include "app/live/gifts/SentGiftEffectController.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/live/gifts/GiftIconController.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterGiftEffectController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Needed.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* IconAsset = "GiftIcon";
constexpr float IconDistance = 0.55f;
constexpr double MoveSeconds = 0.3;
// Pictures and effects. Somebody's app may claim as many gifts as it likes.
constexpr int MostAtOnce = 40;

// A move of an icon that is under way ends where the next begins.
class IconMove : public Component {
 public:
  // The tween is kept on the icon, so the next call finds it. It is stopped before the new one
  // starts from wherever the icon is by then; otherwise two tweens would set the same position.
  static void To(SceneObject& icon, Vector3 place) {
    Tween& move = icon.GetOrAdd<IconMove>()->_move;
    move.Stop();
    move = Animate(&icon, icon.LocalPosition(), place, MoveSeconds,
                   [&icon](Vector3 position) { icon.SetLocalPosition(position); });
  }

 private:
  Tween _move;
};

Task<Ref<SceneObject>> InstantiateAsync(std::string asset, SceneObject* parent, CancelToken token) {
  return OrNone(MainSystem::Instance()->RemoteAssets->InstantiateAsync(asset, parent, token),
                token);
}

}  // namespace

void SentGiftEffectController::Show(SceneObject& giver, const MasterLiverGift& masterLiverGift) {
  giver.GetOrAdd<SentGiftEffectController>()->Display(masterLiverGift);
}

void SentGiftEffectController::OnCreate() {
  const int limit =
      MasterDataManager::Current().Basic->GetValueInt("SEND_GIFTS_ICON_LIMIT", 5);
  // At least 1, as AddIcon reads the front of the pile once its size reaches the limit, and with 0
  // that would be an empty vector. A negative value would become a huge one in the cast.
  _iconLimit = static_cast<std::size_t>(std::max(limit, 1));
}

void SentGiftEffectController::Display(const MasterLiverGift& masterLiverGift) {
  if (_running >= MostAtOnce) return;
  const MasterDataManager& master = MasterDataManager::Current();
  const double seconds = master.Basic->GetValueInt("SENT_GIFT_ICON_LIFE_TIME_SEC", 5);
  if (const MasterItem* item = master.Item->GetRecord(masterLiverGift.ItemId)) {
    DisplayIconLifeTimeAsync(MasterItemExtensions::ThumbnailAddress(*item), seconds).Forget();
  }
  if (!MasterLiverGiftExtensions::IsEffectEnable(masterLiverGift)) return;
  std::vector<std::string> assets;
  for (const MasterGiftEffect* effect :
       master.GiftEffect->GetRecordsByGroupId(masterLiverGift.GiftEffectGroupId)) {
    if (GiftTargetType(effect->Target) == GiftTargetType::SentUser) {
      assets.push_back(effect->AssetId);
    }
  }
  DisplayEffectLifeTimeAsync(std::move(assets), seconds).Forget();
}

Task<> SentGiftEffectController::DisplayIconLifeTimeAsync(std::string thumbnail, double seconds) {
  const CancelToken token = LifeToken();
  ++_running;
  // Counts down on the early return too, so a picture that fails to load doesn't keep its share of
  // the count.
  const AtEnd shown([this] { --_running; });
  const Ref<SceneObject> icon = co_await InstantiateAsync(IconAsset, Owner(), token);
  if (!icon) co_return;
  icon->SetLocalScale(Vector3::Zero());
  auto& picture = Needed(icon->Get<GiftIconController>());
  // It takes its place before the picture loads, and its seconds begin only after that, whether
  // the picture came or not.
  AddIcon(icon.Get());
  co_await OrNone(picture.InitAsync(thumbnail, token), token);
  co_await Delay(seconds, token);
  // Finds nothing if newer icons have pushed this one out. It was only hidden then, and is
  // destroyed here all the same.
  RemoveIcon(icon);
  if (icon) Destroy(icon.Get());
}

Task<> SentGiftEffectController::DisplayEffectLifeTimeAsync(std::vector<std::string> assets,
                                                            double seconds) {
  const CancelToken token = LifeToken();
  ++_running;
  const AtEnd shown([this] { --_running; });
  std::vector<Task<Ref<SceneObject>>> loads;
  for (const std::string& asset : assets) loads.push_back(InstantiateAsync(asset, Owner(), token));
  // The seconds begin when the last load is done; an effect that failed is an empty Ref, skipped
  // below.
  const std::vector<Ref<SceneObject>> effects = co_await WhenAll(std::move(loads));
  co_await Delay(seconds, token);
  for (const Ref<SceneObject>& effect : effects) {
    if (effect) Destroy(effect.Get());
  }
}

// Over the heads of all, for whoever is official: their own plates are higher.
Vector3 SentGiftEffectController::GetIconPosition(std::size_t index) {
  // The rank of the viewer counts, not the giver's. At index 2 the height is 2 * 0.55 + 2.1 = 3.2,
  // or 3.4 for an official viewer.
  const bool isOfficial = SignedIn::Character().IsOfficial();
  return {0, IconDistance * static_cast<float>(index) + (isOfficial ? 2.3f : 2.1f), 0};
}

void SentGiftEffectController::AddIcon(SceneObject* icon) {
  auto& icons = _displayingIconObjects;
  // With a limit of 5, a sixth icon drops the lowest, the other four slide to places 0 to 3, and
  // the new one goes straight to place 4.
  if (icons.size() >= _iconLimit) {
    // It stays until its time is over.
    if (icons.front()) icons.front()->SetActive(false);
    icons.erase(icons.begin());
    MoveDownFrom(0);
  }
  icon->SetLocalPosition(GetIconPosition(icons.size()));
  icons.emplace_back(icon);
}

void SentGiftEffectController::RemoveIcon(const Ref<SceneObject>& icon) {
  const auto found = std::ranges::find(_displayingIconObjects, icon);
  if (found == _displayingIconObjects.end()) return;
  // Taken before the erase, which invalidates the iterator; afterwards the next icon above has
  // this index.
  const auto index = static_cast<std::size_t>(found - _displayingIconObjects.begin());
  _displayingIconObjects.erase(found);
  MoveDownFrom(index);
}

void SentGiftEffectController::MoveDownFrom(std::size_t index) {
  for (; index < _displayingIconObjects.size(); ++index) {
    if (SceneObject* icon = _displayingIconObjects[index].Get()) {
      IconMove::To(*icon, GetIconPosition(index));
    }
  }
}

}  // namespace Zorvan
