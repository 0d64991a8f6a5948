#pragma once

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/input/PlayerHold.h"
#include "app/world/portals/PortalObjectData.h"

namespace Zorvan {

// A trigger that takes the player's own character elsewhere, and ignores everybody else.
template <class T>
class PortalObjectController : public AreaObjectController<T> {
 public:
  virtual void BeginWarp(Ref<CharacterBase> character) = 0;

 protected:
  void OnCreate() override {
    this->Owner()->template GetOrAdd<PlayerZone>()->OnWalkedIn.Subscribe(
        this, [this](const Ref<CharacterBase>& character) {
          if (this->Data && character->IsUserControl()) BeginWarp(character);
        });
  }

  bool IsWarping() const { return static_cast<bool>(_standing); }
  // The player stands still until the scene changes, or the change is called off.
  void Hold() { _standing = PlayerHold::Take(); }
  void Release() { _standing = {}; }
  void GoToTarget(GoToOptions options = {}) {
    options.OnCanceled = [portal = Ref<PortalObjectController>(this)](const std::string&,
                                                                      const SceneParamPtr&) {
      if (portal) portal->Release();
    };
    WarpTarget{this->Data->TargetScene, this->Data->TargetSceneParam}.Go(std::move(options));
  }

 private:
  PlayerHold _standing;
};

}  // namespace Zorvan
