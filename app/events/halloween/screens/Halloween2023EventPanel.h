#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "app/events/halloween/game/Halloween2023EventCalc.h"
#include "app/events/halloween/screens/ValueToImageConvertController.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Points and time of a round, and what covers the whole screen for a moment: the banners at its
// beginning and end, and the flash when a zombie hits the player.
class Halloween2023EventPanel : public Component {
 public:
  enum HALLOWEEN_2023_EVENT_BEGINNING_END : std::int32_t { eBegin, eEnd };

  void SetEventPoint(int point);
  // In whole seconds; below 0 the time is over.
  void SetTimeData(std::int64_t seconds);
  // For points that the panel counts by itself.
  void GetDust(int dustType, int gadgetType);

  Task<> GameStartAsync() { return GameStartAnimationAsync(); }
  Task<> GameEndAsync() { return GameEndAnimationAsync(); }
  Task<> GameStartAnimationAsync() { return ShowBannerAsync(eBegin); }
  Task<> GameEndAnimationAsync() { return ShowBannerAsync(eEnd); }
  Task<> DamageAnimationAsync();
  void DamageEffect() { DamageAnimationAsync().Forget(); }
  void SetDamageImageParent(SceneObject* parent);

 protected:
  void OnCreate() override;

 private:
  const std::string& GetImage(HALLOWEEN_2023_EVENT_BEGINNING_END type) const;
  Task<> ShowBannerAsync(HALLOWEEN_2023_EVENT_BEGINNING_END type);
  Task<> ImageMoveAnimationAsync();

  Halloween2023EventCalc _calc;
  int _nowPoint = 0;
  ValueToImageConvertController::Digits _defaultValueSpriteList;
  ValueToImageConvertController::Digits _orangeValueSpriteList;

  ELEMENT(Image, _image);
  ELEMENT(Image, _damageImage);
  ELEMENT(Image, _colonImage);
  ELEMENT(ValueToImageConvertController, _scoreImageObject);
  ELEMENT(ValueToImageConvertController, _minuteObject);
  ELEMENT(ValueToImageConvertController, _secondObject);
  // Pictures with lettering, by their addresses.
  TUNED(std::string, _startBanner, {});
  TUNED(std::string, _endBanner, {});
  TUNED(std::shared_ptr<Texture>, _digits, nullptr);
  TUNED(std::shared_ptr<Texture>, _orangeDigits, nullptr);
  TUNED(std::shared_ptr<const Sprite>, _colon, nullptr);
  TUNED(std::shared_ptr<const Sprite>, _orangeColon, nullptr);
};

}  // namespace Zorvan
