#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/api/ops/character/Avatar.h"
#include "app/ui/MainServices.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class Camera;
class PlaybackEmote;
class RenderImage;

// A small place far below the world with light and a camera of its own, where people, furniture or a
// corner of a room are seen before they are bought. It goes with what shows it.
class ShopPreviewStage : public Component, protected MainServices {
 public:
  // Its picture fills the image.
  static ShopPreviewStage* Create(RenderImage& image);

  // Heading 180 faces the camera.
  Task<Ref<PlaybackEmote>> AddPersonAsync(Avatar avatar, Vector3 place, float heading);
  void LookAtPeople(float fieldOfView);
  // As somebody who buys the item sees it; its own row may correct that.
  Task<> ShowInteriorAsync(std::string address, std::int32_t itemId, bool isCurtain);
  // Of a floor or of walls, in an empty room.
  Task<> ShowStyleAsync(std::string styleAddress, bool isFloor);

  // `way` is how far the finger is from where it came down, in pixels; called as it moves.
  void Turn(float way);
  SceneObject* People() const { return _people; }
  // Its own light, in place of the world's.
  void SetLit(bool isLit);

 private:
  void LookAt(SceneObject& thing);

  Ref<Camera> _camera;
  Ref<SceneObject> _people;
  Ref<SceneObject> _thing;
  // Inside a room it is the camera that turns.
  bool _isRoom = false;
};

}  // namespace Zorvan
