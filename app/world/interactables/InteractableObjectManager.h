#pragma once

#include <map>
#include <optional>

#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/ui/MainServices.h"
#include "app/world/interactables/InteractableObject.h"
#include "app/world/interactables/InteractablePermissionManager.h"
#include "app/world/interactables/KeyChoice.h"
#include "app/world/interactables/SharedSwitches.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

struct Ray;

// One for a scene: begins and ends the uses of its things, which every peer numbers alike.
// - The player taps one in reach, or presses F for the nearest, and says yes to its question: they
//   use it, if the session's master allows it. After a no, F is for the next.
// - Another member uses one: it is shown here too, if it is theirs.
// - What the player uses becomes another's: the player lets go.
// How lamps and doors stand after a use is up to SharedSwitches.
class InteractableObjectManager : public Component,
                                  public IInteractableProvider,
                                  private MainServices {
 public:
  using Objects = std::vector<Ref<InteractableObject>>;

  Task<> InitializeAsync(Objects objects, CancelToken token);
  // In the order of their paths.
  const Objects& InteractableObjects() const { return _objects; }
  static Ref<CharacterBase> MyPlayerCharacter();
  // All others want a double tap.
  static bool IsSingleClick(InteractableType type) { return type == InteractableType::Display; }
  // The player uses it, without a question. False when it is another's, or the hands aren't free.
  Task<bool> UseAsync(Ref<InteractableObject> object, CancelToken token);
  // States by the objects' ids.
  void SetObjectsState(const std::map<std::int32_t, std::int32_t>& states) {
    _switches.SetObjectsState(states);
  }

  Stream<InteractEvent>& OnBeginInteract() override { return _onBeginInteract; }
  Stream<InteractEvent>& OnEndInteract() override { return _onEndInteract; }
  void Execute(Ref<CharacterBase> character, std::int32_t objectId) override;
  void TryFinish(Ref<CharacterBase> character) override;

 protected:
  void OnEachFrame() override;
  void OnDestroyed() override { _permissionManager.Dispose(); }

 private:
  std::int32_t NewIdFor(const std::string& path) const;
  void Relay(InteractableObject& object);
  InteractableObject* Find(std::int32_t objectId) const;
  void OnAllowed(const InteractablePermissionRequestEventArgs& allowed);
  void OnTap(Vector2 screenPoint, bool isSingle);
  std::optional<float> DistanceToPlaceBeside(const InteractableObject& object,
                                             const Ray& ray) const;
  Task<> BeginInteractAsync(Ref<InteractableObject> object, CancelToken token);
  static Task<bool> ConfirmInteractAsync(Ref<InteractableObject> object, CancelToken token);

  Objects _objects;
  KeyChoice<InteractableObject> _keyChoice;
  InteractablePermissionManager _permissionManager;
  SharedSwitches _switches;
  Subject<InteractEvent> _onBeginInteract;
  Subject<InteractEvent> _onEndInteract;
};

}  // namespace Zorvan
