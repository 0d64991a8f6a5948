#pragma once

#include <optional>

#include "app/masterdata/controllers/MasterAreaPromoBillboardController.h"
#include "engine/assets/Element.h"

namespace Zorvan {

struct ScreenMaterial;

// A place in the street that shows what the master data has for it at the time: a picture, a film
// or something that floats in the air. When a promotion ends the next one takes over; a place
// without any is switched off until the area is entered again.
//   object station at=4,3,0 turn=-90,0,0
//     OOHPlayer id=12
//     object screen scale=0.48,1,0.27
//       MeshRenderer shape=plane shader=Unlit shadows=off
//       VideoPlayer
//       AudioEmitter minDistance=4
// The screen lies in its own x and z, and faces up.
class OOHPlayer : public Component {
 public:
  enum class EOOHType { None, Billboard, Video, FloatObject };

  // Takes what the place shows now; false when there is nothing new.
  bool InitData();
  // Off for good.
  void Reset();
  // The screen, and whatever plays on it.
  void SetEnable(bool isEnable);
  void TurnOnPlayer();

  // The scene's own size of the screen with the sides of what it shows.
  void FitScreen(EPromotionAspectRatio fit, float ratio);

 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  template <class TPlayer, class TRow, class... TMore>
  void TurnOn(const TRow* row, TMore... more);
  void RemovePlayers();

  const MasterAreaPromo* _data = nullptr;
  std::optional<Vector3> _screenScale;
  bool isPlaying = false;

  TUNED(std::int64_t, _id, 1);
  TUNED(std::shared_ptr<ScreenMaterial>, _screenMaterial, nullptr);
  OPTIONAL_ELEMENT(SceneObject, _customNormals);
};

}  // namespace Zorvan
