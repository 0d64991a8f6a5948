/*
 * Stacks a banner for each notice and slides the whole stack so that the newest one comes to the
 * same spot. Each call of PanelMoveAsync sees its own banner through to the end, and the call with
 * the last banner clears them all.
 */
#include "app/live/notices/EventNotificationPanel.h"

#include "app/audio/SoundManager.h"
#include "app/live/notices/EventNotificationObject.h"
#include "engine/assets/Template.h"
#include "engine/core/Wait.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

Task<> EventNotificationPanel::PanelMoveAsync(std::shared_ptr<Texture> icon, std::string text) {
  // Taken before the banner joins the list, so it counts the earlier ones. For the third banner it
  // is -320: the banner sits at -90 + 320 = 230, and moving the stack to -320 brings it back to
  // -90.
  const float way = MOVE_POS_Y * static_cast<float>(_notificationObjectList.size());
  const Ref<EventNotificationObject> banner = Template::Instantiate<EventNotificationObject>(
      "GlobalUI/EventNotificationObject", _objectParent);
  _notificationObjectList.push_back(banner);
  RectTransform::Of(banner->Owner())->SetAnchoredPosition({0, OBJECT_FIRST_POS_Y - way});
  banner->Init(icon, text);
  banner->FadeinAsync(FADE_TIME).Forget();
  SoundManager::Current().PlaySe("se/0033_SE_EnterRoom.mp3");

  const Ref<RectTransform> stack = RectTransform::Of(_objectParent);
  // The earlier move must stop, or two would pull at the stack. The new one starts from wherever
  // the stack is now.
  _move.Stop();
  _move = Animate(this, stack->AnchoredPosition(), Vector2{0, way}, MOVE_TIME,
                  [stack](Vector2 at) { stack->SetAnchoredPosition(at); });
  co_await Delay(MOVE_TIME + SHOW_TIME, banner->LifeToken());
  co_await banner->FadeoutAsync(FADE_TIME);
  banner->SetActive(false);
  // Older banners are only switched off, because the list's length gives the next place.
  if (banner == _notificationObjectList.back()) Clear();
}

void EventNotificationPanel::Clear() {
  for (const auto& banner : std::exchange(_notificationObjectList, {})) Destroy(banner->Owner());
  RectTransform::Of(_objectParent)->SetAnchoredPosition({});
}

}  // namespace Zorvan
