#pragma once

#include "engine/core/Component.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

class RiddleRoomChatPanel;

// On the handle of the chat: who pulls it far enough up gets the whole screen, who pulls it down
// gets the usual size, and from there closes it.
class RiddleRoomChatPanelSwipeController : public Component,
                                           public IBeginDragHandler,
                                           public IDragHandler,
                                           public IEndDragHandler,
                                           public IPointerCancelHandler {
 public:
  static constexpr float THRESHOLD = 200;

  void Init(RiddleRoomChatPanel& panel, RectTransform* sheet);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;

 private:
  // In units of the canvas.
  float Way(const PointerEvent& event) const;
  float Height() const { return _sheet->Size().Y; }
  float Place() const { return _sheet->AnchoredPosition().Y; }
  void SetHeight(float height) { _sheet->SetSizeDelta({_sheet->SizeDelta().X, height}); }
  void SetPlace(float place) { _sheet->SetAnchoredPosition({0, place}); }

  Ref<RiddleRoomChatPanel> _panel;
  Ref<RectTransform> _sheet;
  float _startHeight = 0;
  float _beginDragHeight = 0;
};

}  // namespace Zorvan
