/*
 * Decides which shared controls a scene shows and lays them out for portrait and landscape. Insert
 * keeps _items sorted by type, the order in which siblings lie. Begin forgets what the last scene
 * wanted and hands over to Apply, which activates or deactivates what has changed and then lays
 * everything out through ScreenRotated. DisplayControlType leaves only some types showing for a
 * while and notes what was active, so that RestoreDisplayControlType can bring it back.
 */
#include "app/ui/global/ShareControlManager.h"

#include <algorithm>

#include "app/ui/global/IEmoteButton.h"
#include "engine/ui/LayoutPass.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// The cells overlap: a button takes only the middle of its own.
constexpr Vector2 RightCell{220, 236};
constexpr int RIGHT_BUTTON_CONSTRAINTCOUNT = 2;
// Added to the cell size, this gives the step between buttons: 220 - 60 = 160 across and 236 - 60
// = 176 up. In the single portrait column it is 236 - 50 = 186.
constexpr Vector2 RIGHT_BUTTON_SPACING{-60, -60};
constexpr float RIGHT_BUTTON_PADDING_BOTTOM = 0;
constexpr Vector2 RightSpacingPortrait{0, -50};
constexpr float RightPaddingPortrait = 427;
constexpr int MostInOneColumn = 3;

}  // namespace

// The control's own template wins if it is authored or if there is no default; otherwise the
// default steps in.
std::string ShareControlManager::TemplateKey(const std::string& name, const char* defaultKey) {
  const std::string own = "GlobalUI/" + name;
  return !defaultKey || Template::IsAuthored(own) ? own : defaultKey;
}

SceneObject* ShareControlManager::RootOf(ControlPlace place) const {
  switch (place) {
    case ControlPlace::Corner:
      return _corner;
    case ControlPlace::Left:
      return _leftButtonsGridLayout->Owner();
    case ControlPlace::Right:
      return _rightButtonsGridLayout->Owner();
    case ControlPlace::Bottom:
      return _down;
    case ControlPlace::Free:
      break;
  }
  return _free;
}

void ShareControlManager::Insert(ControlItem item) {
  item.Control->SetActive(false);
  // An equal type goes behind those already there. The sibling index counts only earlier items of
  // the same place: with types 1, 4 and 6 in the list, of which 1 and 6 lie left, a left 5 gets
  // index 1.
  const auto behind = std::ranges::upper_bound(_items, item.Type, {}, &ControlItem::Type);
  const auto before = std::ranges::count(_items.begin(), behind, item.Place, &ControlItem::Place);
  item.Control->Owner()->SetSiblingIndex(static_cast<int>(before));
  _items.insert(behind, std::move(item));
}

void ShareControlManager::Begin(SceneMainBase* sceneBase, ControlType controlType) {
  // An empty IsWanted equals neither true nor false, so Apply activates or deactivates every
  // control anew for this scene.
  for (ControlItem& item : _items) item.IsWanted.reset();
  _tempControlDisplayList.clear();
  _typesInFront.clear();
  Apply(sceneBase, controlType);
}

void ShareControlManager::Apply(SceneMainBase* sceneBase, ControlType controlType) {
  _currentControlType = controlType;
  for (ControlItem& item : _items) {
    const bool isWanted = Contain(controlType, item.Type);
    if (std::exchange(item.IsWanted, isWanted) == isWanted) continue;
    if (!isWanted) {
      item.Control->Deactivate();
      continue;
    }
    item.Control->Activate(sceneBase);
    // While DisplayControlType is in force, a control that has just come in is noted and steps
    // aside like the rest.
    if (!_typesInFront.empty()) StepAside(sceneBase, item);
  }
  ScreenRotated();
}

void ShareControlManager::StepAside(SceneMainBase* sceneBase, const ControlItem& item) {
  // What is not active is not noted, so the restore brings up nothing that was not showing before.
  if (!item.Control->Owner()->IsActiveSelf()) return;
  _tempControlDisplayList.push_back(item.Control);
  item.Control->SetDisplayed(sceneBase, std::ranges::count(_typesInFront, item.Type) > 0);
}

bool ShareControlManager::DisplayControlType(SceneMainBase* sceneBase,
                                             const std::vector<ControlType>& types) {
  _tempControlDisplayList.clear();
  _typesInFront = types;
  if (types.empty()) return false;
  for (const ControlItem& item : _items) StepAside(sceneBase, item);
  return !_tempControlDisplayList.empty();
}

void ShareControlManager::RestoreDisplayControlType(SceneMainBase* sceneBase) {
  const auto hidden = std::exchange(_tempControlDisplayList, {});
  _typesInFront.clear();
  for (const ControlItem& item : _items) {
    // The set may have changed meanwhile, as when a moderator takes the microphone away.
    if (std::ranges::count(hidden, item.Control) > 0 && Contain(_currentControlType, item.Type)) {
      item.Control->SetDisplayed(sceneBase, true);
    }
  }
}

void ShareControlManager::SetCurrentArea(const std::string& name, std::int32_t id) {
  for (const ControlItem& item : _items) item.Control->SetCurrentArea(name, id);
}

void ShareControlManager::SetMenuButtonInteract(bool isInteractable) {
  for (const ControlItem& item : _items) item.Control->SetInteractable(isInteractable);
}

bool ShareControlManager::IsOpenEmoteUI() const {
  const auto* button = GetControl<IEmoteButton>();
  return button && button->IsOpenEmotePanel();
}

void ShareControlManager::ScreenRotated() {
  _rightButtonsGridLayout->CellSize = RightCell;
  _rightButtonsGridLayout->Alignment = ChildAlignment::LowerRight;
  _rightButtonsGridLayout->Constraint = GridConstraint::FixedColumnCount;
  Screen::Current().IsLandscape() ? ScreenLandscape() : ScreenPortrait();
}

void ShareControlManager::ScreenPortrait() {
  _down->SetActive(true);
  MoveBottomButtonsTo(_down);

  GridLayoutGroupExtend& right = *_rightButtonsGridLayout;
  right.StartCorner = GridCorner::UpperLeft;
  right.ConstraintCount = 1;
  right.Spacing = RightSpacingPortrait;
  right.Padding.Bottom = RightPaddingPortrait;
  right.Reverse = right.SecondThirdCellSwitch = false;

  _leftButtonsGridLayout->ConstraintCount = 1;
  SetLeftControlTop(TopValuePortrait);
}

void ShareControlManager::ScreenLandscape() {
  GridLayoutGroupExtend& right = *_rightButtonsGridLayout;
  // The buttons leave _down before it is switched off, as an inactive parent would hide them;
  // ScreenPortrait switches it on before they return.
  MoveBottomButtonsTo(right.Owner());
  _down->SetActive(false);

  right.StartCorner = GridCorner::LowerRight;
  right.ConstraintCount = RIGHT_BUTTON_CONSTRAINTCOUNT;
  right.MostInOneColumn = MostInOneColumn;
  right.Spacing = RIGHT_BUTTON_SPACING;
  right.Padding.Bottom = RIGHT_BUTTON_PADDING_BOTTOM;
  right.Reverse = right.SecondThirdCellSwitch = true;

  _leftButtonsGridLayout->ConstraintCount = 2;
  SetLeftControlTop(TopValueLandscape);
}

void ShareControlManager::MoveBottomButtonsTo(SceneObject* parent) {
  for (const ControlItem& item : _items) {
    SceneObject* object = item.Control->Owner();
    // Each Apply lays out anew, so a button that already has this parent is left where it is among
    // its siblings.
    if (item.Place == ControlPlace::Bottom && object->Parent() != parent) {
      object->SetParent(parent, false);
    }
  }
}

// Lasts until the next ScreenRotated, which sets TopValuePortrait or TopValueLandscape again; a
// value that should stay belongs in those fields.
void ShareControlManager::SetLeftControlTop(int topValue) {
  _leftButtonsGridLayout->Padding.Top = static_cast<float>(topValue);
  UpdateLeftButtonLayout();
}

void ShareControlManager::UpdateLeftButtonLayout() {
  LayoutPass::Run(RectTransform::Of(_leftButtonsGridLayout->Owner()));
}

void ShareControlManager::AddHalloween2023AdjustObject() {
  for (int i = 0; i < 2; ++i) {
    SceneObject* spacer = CreateUi("Spacer", _leftButtonsGridLayout->Owner());
    // Both go right behind the first child, so the second pushes the first back: A, B, C become A,
    // spacer 1, spacer 0, B, C.
    spacer->SetSiblingIndex(1);
    _leftButtonPosAdjustObjectList.emplace_back(spacer);
  }
}

void ShareControlManager::SetHalloween2023AdjustObjectSiblingIndex() {
  auto& spacers = _leftButtonPosAdjustObjectList;
  if (!Screen::Current().IsLandscape()) {
    for (const Ref<SceneObject>& spacer : spacers) spacer->SetSiblingIndex(1);
  } else if (spacers.size() >= 2) {
    // Turns A, spacer 1, spacer 0, B, C into A, spacer 0, B, spacer 1, C, so that each of the
    // first two pairs ends in a spacer. ScreenRotated does not call this, so it has to follow a
    // turn.
    spacers[0]->SetSiblingIndex(1);
    spacers[1]->SetSiblingIndex(3);
  }
}

void ShareControlManager::RemoveHalloween2023AdjustObject() {
  for (const Ref<SceneObject>& spacer : std::exchange(_leftButtonPosAdjustObjectList, {})) {
    Destroy(spacer.Get());
  }
}

}  // namespace Zorvan
