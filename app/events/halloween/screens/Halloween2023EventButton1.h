#pragma once

#include <cstdint>
#include <memory>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Element.h"
#include "engine/core/Callback.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class HalloweenPlayer;

// The one button of a round: it cleans up what the player stands at, or purifies the nearest
// zombie. Around it lies the gauge that purifying takes.
class Halloween2023EventButton1 : public Component {
 public:
  enum class ButtonMode : std::int32_t { None = -1, Attack, Cleaner };

  // In every frame: what the player can do where they stand.
  void Follow(HalloweenPlayer& player);

  void SetGaugeValue(float nowValue, float maxValue);
  void SetButtonMode(bool attack);
  void SetButtonMode(ButtonMode mode) { _buttonMode = mode; }
  void SetButtonState(bool enabled);
  void SetTalkBallonState(bool isAttack, bool forcedHiding);
  void SetAction(Callback<void()> action);

  // As if tapped.
  void Click() { _button->Click(); }
  void CleanAction();
  void AttackZombieAction();
  bool IsCleanAnimationPlaying() const;
  bool IsAttackAnimationPlaying() const;

  void StartFlashEffectAnimation();
  void StartGaugeEffectAnimation();

 protected:
  void OnCreate() override;

 private:
  // How one of the two overlays lights up and fades.
  struct Pulse {
    double Rise;
    double Fall;
  };
  static Task<> PulseAsync(Image* overlay, Pulse pulse, CancelToken token);

  void ShowCleanerBalloon();
  void ShowPurifyBalloon();
  void ShowBalloon(const std::shared_ptr<const Sprite>& balloon, std::string text, Vector2 place,
                   float size);
  void ShowIcon();

  float _gaugeAmount = 0;
  bool _isAttackMode = false;
  bool _isGaugeMax = false;
  ButtonMode _buttonMode = ButtonMode::None;
  Task<> _flash;
  Task<> _glow;

  ELEMENT(Button, _button);
  ELEMENT(Image, _gaugeImage);
  ELEMENT(Image, _flashEffectImage);
  ELEMENT(Image, _gaugeEffectImage);
  ELEMENT(Image, _talkBalloonImage);
  ELEMENT(Text, _talkBalloonText);
  TUNED(std::shared_ptr<const Sprite>, _purifyIcon, nullptr);
  TUNED(std::shared_ptr<const Sprite>, _cleanerIcon, nullptr);
  TUNED(std::shared_ptr<const Sprite>, _purifyBalloon, nullptr);
  TUNED(std::shared_ptr<const Sprite>, _cleanerBalloon, nullptr);
};

}  // namespace Zorvan
