#include "app/npc/talk/AIChatPanelLayout.h"

#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

namespace {

// Above a sheet that takes the whole screen, for the clock and the camera of the phone.
constexpr float RoomAbove = 90;
// On both sides of a screen that lies.
constexpr float LandscapeInset = 550;

}  // namespace

void AIChatPanelLayout::Init(Toggle* sizeToggle, SceneObject* lineObj, SceneObject* sheet) {
  _sizeToggle = sizeToggle;
  _lineObj = lineObj;
  _sheet = RectTransform::Of(sheet);
  _normalHeight = _sheet->Height();
  _sizeToggle->OnValueChanged.AddListener([this](bool isFull) { SetFullSize(isFull); });
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { CheckScreenRotate(); });
}

void AIChatPanelLayout::SetFullSize(bool isFull) {
  _sizeToggle->SetIsOnWithoutNotify(isFull);
  _lineObj->SetActive(!isFull);
  CheckScreenRotate();
  const float height = isFull ? RectTransform::Of(Owner())->Height() - RoomAbove : _normalHeight;
  _sheet->SetSizeDelta({_sheet->SizeDelta().X, height});
  _onLayoutUpdateSubject.Publish(isFull);
}

void AIChatPanelLayout::CheckScreenRotate() {
  const bool isNarrow = !IsFullScreen() && GlobalUIManager::IsScreenLandscape();
  const float inset = isNarrow ? LandscapeInset : 0;
  auto* rect = RectTransform::Of(Owner());
  rect->SetOffsetMin({inset, rect->OffsetMin().Y});
  rect->SetOffsetMax({-inset, rect->OffsetMax().Y});
}

}  // namespace Zorvan
