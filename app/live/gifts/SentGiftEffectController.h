#pragma once

#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

struct MasterLiverGift;

// On the avatar of somebody who gives gifts: their pictures, which pile up over the head for a few
// seconds, and their effects.
class SentGiftEffectController : public Component {
 public:
  static void Show(SceneObject& giver, const MasterLiverGift& masterLiverGift);
  void Display(const MasterLiverGift& masterLiverGift);

 protected:
  void OnCreate() override;

 private:
  static Vector3 GetIconPosition(std::size_t index);
  Task<> DisplayIconLifeTimeAsync(std::string thumbnail, double seconds);
  Task<> DisplayEffectLifeTimeAsync(std::vector<std::string> assets, double seconds);
  void AddIcon(SceneObject* icon);
  void RemoveIcon(const Ref<SceneObject>& icon);
  void MoveDownFrom(std::size_t index);

  std::size_t _iconLimit = 0;
  int _running = 0;
  // The oldest is the lowest.
  std::vector<Ref<SceneObject>> _displayingIconObjects;
};

}  // namespace Zorvan
