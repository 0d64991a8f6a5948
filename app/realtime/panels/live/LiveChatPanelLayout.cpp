#include "app/realtime/panels/live/LiveChatPanelLayout.h"

#include "app/ui/global/GlobalUIManager.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

void LiveChatPanelLayout::OnCreate() {
  _inputBottom = _inputField->OffsetMin().Y;
  _inputHeight = _inputField->Height();
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { CheckScreenRotate(); });
  ScreenKeyboard::Current().Height().Subscribe(this, [this] { CheckScreenRotate(); });
}

void LiveChatPanelLayout::CheckScreenRotate() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  // Upright, it begins below six buttons.
  isLandscape ? _listArea->Stretch(0, 352, 475, 352) : _listArea->Stretch(0, 1140, 254, 293);
  const float bottom = _inputBottom + ScreenKeyboard::Current().Height().Value() /
                                          GetInParents<Canvas>()->ScaleFactor();
  _inputField->SetAnchors({0, 0}, {1, 0});
  _inputField->SetOffsetMin({isLandscape ? 600.f : 380.f, bottom});
  _inputField->SetOffsetMax({isLandscape ? -700.f : -260.f, bottom + _inputHeight});
}

}  // namespace Zorvan
