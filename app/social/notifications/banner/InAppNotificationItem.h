#pragma once

#include <functional>
#include <string>

#include "engine/assets/Element.h"
#include "engine/core/Tween.h"
#include "engine/record/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct LiverListRow;

// One banner. A tap does what it offers; its button or a flick upwards only closes it.
class InAppNotificationItem : public Component,
                              public IPointerDownHandler,
                              public IPointerUpHandler,
                              public IPointerClickHandler,
                              public IKeyboardStops {
 public:
  // The longest press that counts as a flick, in seconds.
  static constexpr double SWIPE_DURATION = 0.3;

  void Initialize(const std::string& title, const std::string& message);
  // Her icon, and a tap that offers the way to her.
  Task<> SetUpForLiveStartAsync(Box<LiverListRow> liver);
  Task<> ShowAsync();
  // Once, when it begins to close.
  Stream<InAppNotificationItem*>& CloseObservable() { return _closeSubject; }

  RectTransform* Rect() const { return RectTransform::Of(Owner()); }
  Tween ScaleTo(float scale, double seconds);

  static void ShowLiverNavigationView(const LiverListRow& liver);

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  std::vector<Zorvan::Rect> KeyboardStops() override;

 protected:
  void OnCreate() override;
  void OnDestroyed() override { _closeSubject.Complete(); }

 private:
  static Task<> ConfirmMoveAsync(Box<LiverListRow> liver);
  Task<> HideAsync();
  Task<> OnClickAsync();
  void BeginClosing();
  Task<> FadeAwayAsync();
  Tween FadeTo(float alpha);
  void MoveBy(float rise, double seconds);

  ELEMENT(RawImage, _iconImage);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _bodyText);
  ELEMENT(Button, _closeButton);

  Ref<CanvasGroup> _canvasGroup;
  Subject<InAppNotificationItem*> _closeSubject;
  Tween _fade;
  Tween _move;
  double _pointerDownTime = 0;
  Vector2 _pointerDownPosition;
  std::function<void()> _onClick;
  bool _isClose = false;
};

}  // namespace Zorvan
