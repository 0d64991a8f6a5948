#pragma once

#include <optional>

#include "app/avatar/camera/CameraViewController.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class OrbitBody;

// Follows the character from behind, and circles it as the player looks around.
class ThirdViewCameraController : public CameraViewController {
 public:
  // With its virtual camera, which rests until there is a character.
  static ThirdViewCameraController* Create(SceneObject* parent);

  Ref<VirtualCamera> FreeLook;

  CharacterCameraMode TargetMode() const override { return CharacterCameraMode::ThirdPerson; }
  Task<> SetCharacterAsync(Ref<CharacterBase> character, CharacterCameraOptions options) override;
  void SetActivate(bool isActivate) override;
  // Behind the character, at once.
  void Reset(CharacterBase& character);

 protected:
  void OnEachFrame() override;

 private:
  void Target(CharacterBase& character);
  void Place(const CharacterCameraOptions& options);
  void KeepFeetInPicture();
  // Whoever sits down looks at what people watch there, or where the seat looks.
  void TurnWithSeat();
  std::optional<Vector3> ViewFromSeat() const;
  bool HasRoomBehind(Vector3 ahead) const;

  Ref<OrbitBody> _orbit;
  Ref<CharacterBase> _character;
  // How far above the character it aims, if the lens is wide enough.
  float _aimHeight = 0;
  bool _isActivated = false;
  bool _hasTurned = false;
  bool _isSeated = false;
  // Degrees that are left to turn.
  float _turnWithSeat = 0;
};

}  // namespace Zorvan
