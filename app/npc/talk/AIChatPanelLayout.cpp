#include "app/npc/talk/AIChatPanelLayout.h"

#include <algorithm>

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
  RectTransform::Of(Owner())->Parent()->OnSizeChanged().Subscribe(this, [this] { FitSheet(); });
}

void AIChatPanelLayout::SetFullSize(bool isFull) {
  _sizeToggle->SetIsOnWithoutNotify(isFull);
  _lineObj->SetActive(!isFull);
  FitSheet();
}

void AIChatPanelLayout::FitSheet() {
  CheckScreenRotate();
  const float room = RectTransform::Of(Owner())->Height() - RoomAbove;
  const float height = IsFullScreen() ? room : std::min(_normalHeight, room);
  _sheet->SetSizeDelta({_sheet->SizeDelta().X, height});
  _onLayoutUpdateSubject.Publish(IsFullScreen());
}

Vector2 AIChatPanelLayout::FreeSpot() const {
  const Vector2 screen = RectTransform::Of(Owner())->Parent()->Size();
  // Fewer buttons lie on the right.
  if (GlobalUIManager::IsScreenLandscape()) return {1 - LandscapeInset / 2 / screen.X, 0.5f};
  return {0.5f, std::max(0.f, 1 - _normalHeight / screen.Y) / 2};
}

void AIChatPanelLayout::CheckScreenRotate() {
  const bool isNarrow = !IsFullScreen() && GlobalUIManager::IsScreenLandscape();
  const float inset = isNarrow ? LandscapeInset : 0;
  auto* rect = RectTransform::Of(Owner());
  rect->SetOffsetMin({inset, rect->OffsetMin().Y});
  rect->SetOffsetMax({-inset, rect->OffsetMax().Y});
}

}  // namespace Zorvan
