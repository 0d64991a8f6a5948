#pragma once

#include <string>
#include <vector>

#include "app/ui/MainServices.h"
#include "app/world/interactables/ITalkKeyTarget.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class Collider;
class Renderer;

// The cat that waits behind the room's sliding door while presents wait for the user.
class DeliveryCatController : public Component, public ITalkKeyTarget, private MainServices {
 public:
  static void AddKind();
  // Hidden.
  static Task<Ref<DeliveryCatController>> CreateAsync(CancelToken token);

  // With a parcel for each NFT item among the presents.
  void Appearance(std::vector<std::string> labelList);
  bool IsDeliveryLabel() const { return !_notificationLabelList.empty(); }
  void SetCollider(bool isEnabled);
  void Hide();

  void DisplayCat(bool display, bool isAnim);
  void DisplayBox(bool display, bool isAnim);

  bool IsInReach() const override;
  Task<bool> BeginByKeyAsync() override;

 protected:
  void OnCreate() override;

 private:
  using Renderers = std::vector<Ref<Renderer>>;

  void StackParcels(int count);
  Tween Dissolve(Renderers renderers, bool display, bool isAnim);
  void CheckTouchCat(Vector2 screenPoint);
  Task<> TapCatAsync();
  Task<> DeliveryAsync();

  std::vector<std::string> _notificationLabelList;
  std::vector<Ref<SceneObject>> _deliveryBoxList;
  double _pressTime = 0;
  Tween _catTransition;
  Tween _boxTransition;
  // A delivery that is under way must not hide the cat of the next one.
  CancelSource _delivery;

  TUNED(float, _transitionTime, 1);
  Ref<Collider> _catCollider;
  Renderers _catRenderers;
  Renderers _boxRenderers;
  ELEMENT(SceneObject, _deliveryBox);
  ELEMENT(SceneObject, _transitionTop);
  ELEMENT(SceneObject, _transitionBottom);
};

}  // namespace Zorvan
