#pragma once

#include <map>
#include <optional>
#include <set>

#include "app/realtime/avatars/IInteractableProvider.h"
#include "app/ui/MainServices.h"
#include "app/world/interactables/InteractableObject.h"
#include "app/world/interactables/InteractablePermissionManager.h"
#include "app/world/interactables/KeyChoice.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

struct Ray;

// One for a scene: numbers its objects alike on every peer, turns the player's taps into uses and
// plays those of the others. The key F uses the nearest that is ready, and after a no the next.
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
  void SetObjectsState(const std::map<std::int32_t, std::int32_t>& states);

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
  void OnSwitched(const InteractableStateEventArgs& switched);
  void OnTold(const InteractableStateResponseEventArgs& told);
  void TellNewcomer(const NetworkAvatarModel& member) const;
  void OnTap(Vector2 screenPoint, bool isSingle);
  std::optional<float> DistanceToPlaceBeside(const InteractableObject& object,
                                             const Ray& ray) const;
  Task<> BeginInteractAsync(Ref<InteractableObject> object, CancelToken token);
  static Task<bool> ConfirmInteractAsync(Ref<InteractableObject> object, CancelToken token);

  Objects _objects;
  KeyChoice<InteractableObject> _keyChoice;
  // Since the scene was built.
  std::set<std::int32_t> _switched;
  // Since the player joined, and by whoever did it.
  std::set<std::int32_t> _heard;
  InteractablePermissionManager _permissionManager;
  Subject<InteractEvent> _onBeginInteract;
  Subject<InteractEvent> _onEndInteract;
};

}  // namespace Zorvan
