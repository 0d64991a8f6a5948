/*
 * Keeps the comment list and its field clear of the buttons, the screen keyboard and the panels
 * registered through KeepClear. Turning, a change of keyboard height and a change in the covered
 * width each lead to CheckScreenRotate, which works out both rectangles anew.
 */
#include "app/realtime/panels/live/LiveChatPanelLayout.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/AppStatic.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/ui/Canvas.h"

namespace Zorvan {

namespace {

// Upright the field stands above the buttons, beside the stick; the comments end above both.
constexpr float FieldAboveButtons = 340, ListAboveStick = 455;
constexpr float FieldAboveEdge = 44;
// While somebody types.
constexpr float ListAboveField = 16, LeastList = 300;
constexpr float BesidePanel = 30;

const AppStatic<std::vector<Ref<RectTransform>>> Panels;

}  // namespace

void LiveChatPanelLayout::KeepClear(RectTransform& panel) {
  // Panels that are gone are dropped here, so the list does not grow with each new one.
  std::erase_if(*Panels, [](const Ref<RectTransform>& old) { return !old; });
  Panels->push_back(&panel);
}

void LiveChatPanelLayout::OnCreate() {
  // Read before the first CheckScreenRotate, which overwrites these offsets.
  _inputBottom = _inputField->OffsetMin().Y;
  _inputHeight = _inputField->Height();
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { CheckScreenRotate(); });
  ScreenKeyboard::Current().Height().Subscribe(this, [this] { CheckScreenRotate(); });
}

void LiveChatPanelLayout::OnEachFrame() {
  const float covered = FindCovered();
  if (std::exchange(_covered, covered) != covered) CheckScreenRotate();
}

float LiveChatPanelLayout::FindCovered() const {
  const float edge = _listArea->Parent()->WorldRect().MaxX();
  float free = edge;
  for (const Ref<RectTransform>& panel : *Panels)
    if (panel && panel->IsActiveAndEnabled()) free = std::min(free, panel->WorldRect().X);
  // With the edge at 1920, a panel from 1320 on and a scale of 2, 300 canvas units are covered.
  return (edge - free) / GetInParents<Canvas>()->ScaleFactor();
}

void LiveChatPanelLayout::CheckScreenRotate() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  const float keyboard =
      ScreenKeyboard::Current().Height().Value() / GetInParents<Canvas>()->ScaleFactor();
  const float atRest = isLandscape ? FieldAboveEdge : FieldAboveButtons;
  // Without a keyboard high enough to reach it, the field stays at its resting place.
  const float bottom = std::max(atRest, keyboard + _inputBottom);
  const float besidePanels = _covered + BesidePanel;
  _inputField->SetAnchors({0, 0}, {1, 0});
  _inputField->SetOffsetMin({isLandscape ? 600.f : 450.f, bottom});
  _inputField->SetOffsetMax(
      {-std::max(isLandscape ? 700.f : 260.f, besidePanels), bottom + _inputHeight});

  // Upright, it begins below six buttons.
  float listTop = isLandscape ? 352 : 1140, listBottom = isLandscape ? 352 : ListAboveStick;
  // Upright with bottom at 520 and a field 80 high, the list ends at 616; in a parent 1920 high
  // its top inset shrinks from 1140 to 1004, which leaves 300.
  if (bottom > atRest) {
    listBottom = std::max(listBottom, bottom + _inputHeight + ListAboveField);
    listTop = std::min(listTop, _listArea->Parent()->Height() - listBottom - LeastList);
  }
  _listArea->Stretch(0, listTop, std::max(isLandscape ? 475.f : 254.f, besidePanels), listBottom);
}

}  // namespace Zorvan
