#include "app/startup/age/DOBInputScrollRect.h"

#include <cmath>

#include "engine/assets/Template.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"

namespace Zorvan {

namespace {

constexpr int ItemCount = 9;
constexpr float ItemHeight = 104;
// How much of the way to the target the wheel moves in a frame, and how near counts as there.
constexpr float SnapRate = 0.2f;
constexpr float SnapEnd = 0.009f;

int Wrap(int index, std::size_t count) {
  const int size = static_cast<int>(count);
  return (index % size + size) % size;
}

}  // namespace

void DOBInputScrollRect::BuildParts() {
  if (Content()) return;
  Movement = ScrollMovement::Unrestricted;
  Owner()->GetOrAdd<Graphic>();
  SceneObject* viewport = CreateUi("Viewport", Owner());
  viewport->Add<RectMask>();
  SetViewport(RectTransform::Of(viewport));
  Viewport()->Stretch();
  SetContent(RectTransform::Of(CreateUi("Content", viewport)));
  Content()->Stretch();
}

void DOBInputScrollRect::OnCreate() {
  for (int i = 0; i < ItemCount; ++i) {
    _items.push_back(Template::Instantiate<DOBInputScrollItem>(Content()->Owner()));
  }
  ShowItems();
}

const DOBInputScrollData& DOBInputScrollRect::At(int index) const {
  return _entries[Wrap(index, _entries.size())];
}

void DOBInputScrollRect::SetItemData(std::vector<DOBInputScrollData> entries) {
  _entries = std::move(entries);
  ShowItems();
}

void DOBInputScrollRect::MovePositionAt(int index) {
  StopMovement();
  SetContentPosition({0, ItemHeight * static_cast<float>(index)});
  Select(index);
}

void DOBInputScrollRect::OnLateFrame() {
  ScrollView::OnLateFrame();
  if (_entries.empty()) return;
  if (!IsDragging()) Snap();
  const int middle = static_cast<int>(std::lround(Content()->AnchoredPosition().Y / ItemHeight));
  if (std::exchange(_shownIndex, middle) != middle) ShowItems();
}

void DOBInputScrollRect::Snap() {
  const float position = Content()->AnchoredPosition().Y;
  int target = static_cast<int>(std::nearbyint(position / ItemHeight));
  while (!At(target).IsActive) --target;
  const float goal = ItemHeight * static_cast<float>(target);
  if (position != goal) {
    const float moved = position + (goal - position) * SnapRate;
    SetContentPosition({0, std::abs(goal - moved) < SnapEnd ? goal : moved});
  }
  Select(target);
}

void DOBInputScrollRect::Select(int index) {
  if (std::exchange(_selectIndex, index) == index) return;
  ShowItems();
  OnSelected.Invoke();
}

// A few views take turns for all entries.
void DOBInputScrollRect::ShowItems() {
  if (_entries.empty()) return;
  for (int i = 0; i < static_cast<int>(_items.size()); ++i) {
    const int index = _shownIndex - ItemCount / 2 + i;
    DOBInputScrollItem& item = *_items[Wrap(index, ItemCount)];
    DOBInputScrollData entry = At(index);
    entry.IsSelected = entry.DateOfBirth == SelectedNumber();
    item.UpdateItemData(entry);
    RectTransform::Of(item.Owner())
        ->SetAnchoredPosition({0, -ItemHeight * static_cast<float>(index)});
  }
}

}  // namespace Zorvan
