#pragma once

#include "app/avatar/character/CharacterBase.h"

namespace Zorvan {

class LiveCharacterCollider;
class MiniGamePlayerController;

struct LiveCharacterSetting {
  // For the characters to come; off in rooms that have no navigation mesh.
  static bool& EnableNavmesh();
};

// A member of a realtime session, the player or somebody else.
class LiveCharacter : public CharacterBase {
 public:
  // Told in the place of an emote's id when one is broken off.
  static constexpr std::int32_t NoEmote = 0;

  // What was played last. Each emote is told, also the same one again.
  ObservableValue<std::int32_t> ExecuteEmoteId;
  ObservableValue<std::string> ExecuteTextEmote;

  void EmoteExecute(std::int32_t emoteId) override;
  void TextEmoteExecute(const std::string& text) override;
  void BreakOffEmote() override;
  // For other people: lets the camera know when it is inside them.
  void CreateCameraTrigger();
  // Model and shadow.
  void SetDrawingCharacter(bool enable);

  // Its part in the game of this place; none where there is no game.
  Ref<MiniGamePlayerController> MiniGamePlayer;
  template <class TController>
  void InitMiniGamePlayerController(const TController& controller) {
    MiniGamePlayer = controller;
    controller->Init(this);
  }

 protected:
  void OnFirstFrame() override;
  void OnLateFrame() override;

 private:
  Ref<LiveCharacterCollider> _collider;
};

}  // namespace Zorvan
