/*
 * Lets a piece of rubbish notice the player, light up and report that it was taken. A trigger
 * sphere below the piece hears who comes and goes, and OnSubject writes this into the shared
 * ItemData and publishes it. Taking runs through _isGet, to which the level subscribes, and then
 * frees the place in the factory.
 */
#include "app/events/halloween/level/HalloweenItem.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/events/halloween/level/HalloweenItemFactory.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void HalloweenItem::Initialize(ItemType itemType, std::shared_ptr<ItemData> data,
                               SceneObject* modelObject) {
  // A second call changes only the model. The zone and the data it captured stay, as a second zone
  // would report each arrival twice.
  _modelObject = modelObject;
  if (_triggerObject) return;
  _itemType = itemType;
  AddZone(data);
}

void HalloweenItem::AddZone(const std::shared_ptr<ItemData>& data) {
  _triggerObject = SceneObject::Create("HighlightTrigger", Owner());
  _triggerObject->Layer = ZorvanLayers::Sensor;
  auto* reach = _triggerObject->Add<SphereCollider>();
  reach->Radius = PickUpRadius;
  reach->IsTrigger = true;
  auto* zone = _triggerObject->Add<PlayerZone>();
  zone->OnEntered.Subscribe(this, [this, data](const Ref<CharacterBase>& player) {
    if (!player->Get<HalloweenPlayer>()) return;
    OnSubject(data, ItemType::Rubbish, true);
    SetHighlight(true);
  });
  zone->OnExited.Subscribe(this, [this, data] {
    // The exit doesn't say who left, so it counts only after an accepted arrival has set
    // IsTrigger.
    if (!data->IsTrigger) return;
    OnSubject(data, ItemType::Rubbish, false);
    SetHighlight(false);
  });
}

void HalloweenItem::OnSubject(const std::shared_ptr<ItemData>& itemData, ItemType itemType,
                              bool isTrigger) {
  // Subscribers get this same object and not a copy, so its fields are set before it is published.
  itemData->ItemType = itemType;
  itemData->HalloweenItem = isTrigger ? this : nullptr;
  itemData->IsTrigger = isTrigger;
  _triggerSubject.Publish(itemData);
}

bool HalloweenItem::IsMyPlayerCollider(const Collider& collider) {
  return ColliderExtension::IsMyPlayerCollider(collider) && collider.Get<HalloweenPlayer>();
}

void HalloweenItem::SetHighlight(bool val) {
  if (!_modelObject) return;
  std::vector<std::shared_ptr<Material>> materials;
  for (Renderer* renderer : _modelObject->AllInChildren<Renderer>()) {
    for (const auto& material : renderer->OwnMaterials())
      if (material) materials.push_back(material);
  }
  if (materials.empty()) return;
  _lighting.Stop();
  // Fades from the first material's present strength: leaving at 0.4 goes from 0.4 to 0, and the
  // other materials take the same values.
  _lighting = Animate(this, materials.front()->GetFloat(_propIdHighliting), val ? 1.f : 0.f, 0.5,
                      [materials](float strength) {
                        for (const auto& material : materials)
                          material->SetFloat(_propIdHighliting, strength);
                      });
}

void HalloweenItem::ReSpawn() {
  // Setting _isGet makes the level destroy this piece, yet Owner() is still needed below.
  const KeepAlive untilItIsFree(*this);
  _isGet.Set(true);
  if (const auto factory = HalloweenItemFactory::Instance()) factory->RemoveList(Owner());
}

}  // namespace Zorvan
