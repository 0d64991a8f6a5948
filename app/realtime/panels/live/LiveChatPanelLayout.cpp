#include "app/realtime/panels/live/LiveChatPanelLayout.h"

#include <algorithm>

#include "app/ui/global/GlobalUIManager.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// Upright the field stands above the buttons, beside the stick; the comments end above both.
constexpr float FieldAboveButtons = 340, ListAboveStick = 455;
constexpr float FieldAboveEdge = 44;
// While somebody types.
constexpr float ListAboveField = 16, LeastList = 300;

}  // namespace

void LiveChatPanelLayout::OnCreate() {
  _inputBottom = _inputField->OffsetMin().Y;
  _inputHeight = _inputField->Height();
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { CheckScreenRotate(); });
  ScreenKeyboard::Current().Height().Subscribe(this, [this] { CheckScreenRotate(); });
}

void LiveChatPanelLayout::CheckScreenRotate() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  const float keyboard =
      ScreenKeyboard::Current().Height().Value() / GetInParents<Canvas>()->ScaleFactor();
  const float atRest = isLandscape ? FieldAboveEdge : FieldAboveButtons;
  const float bottom = std::max(atRest, keyboard + _inputBottom);
  _inputField->SetAnchors({0, 0}, {1, 0});
  _inputField->SetOffsetMin({isLandscape ? 600.f : 450.f, bottom});
  _inputField->SetOffsetMax({isLandscape ? -700.f : -260.f, bottom + _inputHeight});

  // Upright, it begins below six buttons.
  float listTop = isLandscape ? 352 : 1140, listBottom = isLandscape ? 352 : ListAboveStick;
  if (bottom > atRest) {
    listBottom = std::max(listBottom, bottom + _inputHeight + ListAboveField);
    listTop = std::min(listTop, _listArea->Parent()->Height() - listBottom - LeastList);
  }
  _listArea->Stretch(0, listTop, isLandscape ? 475 : 254, listBottom);
}

}  // namespace Zorvan
