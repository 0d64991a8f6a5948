/*
 * Declares the panel behind IEventNotificationPanel; AddNotification returns at once, and the
 * banner's course runs by itself.
 */
#pragma once

#include <memory>
#include <vector>

#include "app/ui/global/GlobalControlBase.h"
#include "app/ui/global/IEventNotificationPanel.h"
#include "engine/assets/Element.h"
#include "engine/core/Tween.h"

namespace Zorvan {

class EventNotificationObject;
class Texture;

// A stack of banners, the newest on top, that clears itself two seconds after the last.
class EventNotificationPanel : public GlobalControlBase, public IEventNotificationPanel {
 public:
  void AddNotification(std::shared_ptr<Texture> icon, std::string text) override {
    PanelMoveAsync(std::move(icon), std::move(text)).Forget();
  }

 private:
  static constexpr double FADE_TIME = 0.2;
  static constexpr double MOVE_TIME = 0.2;
  // Counted after the move: 0.2 + 1.6, then 0.2 of fading, makes the two seconds.
  static constexpr double SHOW_TIME = 1.6;
  static constexpr float OBJECT_FIRST_POS_Y = -90;
  // Subtracted for each banner before, so later ones sit higher: -90, 70, 230.
  static constexpr float MOVE_POS_Y = -160;

  Task<> PanelMoveAsync(std::shared_ptr<Texture> icon, std::string text);
  void Clear();

  ELEMENT(SceneObject, _objectParent);
  // Also holds banners that have faded, until Clear; its size is the next banner's place.
  std::vector<Ref<EventNotificationObject>> _notificationObjectList;
  Tween _move;
};

}  // namespace Zorvan
