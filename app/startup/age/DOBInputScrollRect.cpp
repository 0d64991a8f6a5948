/*
 * Shows a list as an endless wheel with a few views that take turns. Position is index times
 * Step(), and indexes may run past the ends, where At() wraps them. In a late frame Snap() draws
 * the content to an active entry unless it is dragged, and ShowItems() lays the views out again
 * when the middle changes. Clicks and keys go through MovePositionAt(), which jumps and selects at
 * once.
 */
#include "app/startup/age/DOBInputScrollRect.h"

#include <algorithm>
#include <cmath>

#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Selectable.h"

namespace Zorvan {

namespace {

// How much of the way to the target the wheel moves in a frame, and how near counts as there.
constexpr float SnapRate = 0.2f;
constexpr float SnapEnd = 0.009f;

// In C++ -1 % 12 is -1; adding 12 and taking the remainder again gives 11. The count must not be
// 0, so an empty list has to be ruled out first.
int Wrap(int index, std::size_t count) {
  const int size = static_cast<int>(count);
  return (index % size + size) % size;
}

// How many entries a key goes on.
int StepOf(Key key) {
  switch (key) {
    case Key::Up: return -1;
    case Key::Down: return 1;
    case Key::PageUp: return -10;
    case Key::PageDown: return 10;
    default: return 0;
  }
}

void Require(bool condition, const char* otherwise) {
  if (!condition) throw std::out_of_range(otherwise);
}

}  // namespace

void DOBInputScrollRect::BuildParts() {
  if (Content()) return;
  Movement = ScrollMovement::Unrestricted;
  Owner()->GetOrAdd<Graphic>();
  Owner()->GetOrAdd<Selectable>()->GivesWay = false;
  SceneObject* viewport = CreateUi("Viewport", Owner());
  viewport->Add<RectMask>();
  SetViewport(RectTransform::Of(viewport));
  Viewport()->Stretch();
  SetContent(RectTransform::Of(CreateUi("Content", viewport)));
  Content()->Stretch();
}

void DOBInputScrollRect::OnCreate() {
  ShowItems();
}

const DOBInputScrollData& DOBInputScrollRect::At(int index) const {
  return _entries[Wrap(index, _entries.size())];
}

// Takes at most one lap, so it ends even when no entry is active. The result is not wrapped, which
// lets Snap() go on from where the wheel stands.
int DOBInputScrollRect::ActiveFrom(int index, int way) const {
  for (int left = Count(); left > 0 && !At(index).IsActive; --left) index += way;
  return index;
}

// The selected index and the position stay, and OnSelected is not raised even if another number
// now stands there.
void DOBInputScrollRect::SetItemData(std::vector<DOBInputScrollData> entries) {
  _entries = std::move(entries);
  ShowItems();
}

void DOBInputScrollRect::InsertRangeItemData(int index, const Entries& entries) {
  Require(index >= 0 && index <= Count(), "Index is out of range.");
  const int selected = _entries.empty() ? 0 : Wrap(_selectIndex, _entries.size());
  // An insertion at or before the selected entry shifts it: with index 1 selected, two entries put
  // at 0 make it 3.
  const bool isBefore = !_entries.empty() && index <= selected;
  _entries.insert(_entries.begin() + index, entries.begin(), entries.end());
  MovePositionAt(selected + (isBefore ? static_cast<int>(entries.size()) : 0));
  ShowItems();
}

void DOBInputScrollRect::RemoveRangeItemData(int index, int count) {
  Require(index >= 0, "Index is out of range.");
  Require(count >= 0, "Count is out of range.");
  Require(count <= Count() - index, "Deleted range is out of range.");
  if (count == Count()) return ClearItemData();
  const int selected = Wrap(_selectIndex, _entries.size());
  _entries.erase(_entries.begin() + index, _entries.begin() + index + count);
  // Say three of ten entries go. From index 4, a selected 8 becomes 5, the same entry, and a
  // removed 5 becomes 4, the one after the gap. From index 7, a selected 9 is capped at 6, the new
  // last one.
  MovePositionAt(selected < index ? selected
                                  : std::min(std::max(index, selected - count), Count() - 1));
  ShowItems();
}

void DOBInputScrollRect::ClearItemData() {
  _entries.clear();
  _selectIndex = 0;
  MovePosition(0);
  ShowItems();
}

const DOBInputScrollData& DOBInputScrollRect::GetItemData(int index) const {
  Require(index >= 0 && index < Count(), "Index is out of range.");
  return _entries[index];
}

float DOBInputScrollRect::GetItemSize(int index) const {
  Require(index >= 0 && index < Count(), "Index is out of range.");
  return defaultItemSize;
}

float DOBInputScrollRect::GetPositionAt(int index) const {
  Require(index >= 0 && index <= Count(), "Index is out of range.");
  return Step() * static_cast<float>(index);
}

Vector2 DOBInputScrollRect::Direction() const {
  return (Vertical ? Vector2{0, 1} : Vector2{-1, 0}) * (isReverse ? -1.f : 1.f);
}

float DOBInputScrollRect::CurrentPosition() const {
  const Vector2 place = Content()->AnchoredPosition();
  return place.X * Direction().X + place.Y * Direction().Y;
}

float DOBInputScrollRect::MaxScrollPosition() const {
  return GetPositionAt(Count()) - (Vertical ? Viewport()->Height() : Viewport()->Width());
}

void DOBInputScrollRect::MovePosition(float position) {
  SetContentPosition(Direction() * position);
}

void DOBInputScrollRect::MovePositionAt(int index) {
  StopMovement();
  MovePosition(GetPositionAt(index));
  Select(index);
}

void DOBInputScrollRect::OnPointerClick(PointerEvent& event) {
  const auto place = Content()->ToLocal(event.Position);
  if (!place || _entries.empty()) return;
  const float along = place->X * Direction().X + place->Y * Direction().Y;
  // Entries lie against Direction(), hence the minus. Upright, a click at -230 with a step of 104
  // gives 2.2 and so entry 2.
  const int index = static_cast<int>(std::lround(-along / Step()));
  MovePositionAt(Wrap(ActiveFrom(index, -1), _entries.size()));
}

void DOBInputScrollRect::OnTyping(const std::vector<TypingEvent>& typing) {
  for (const TypingEvent& event : typing) {
    const int step = event.What == TypingEvent::Kind::Key ? StepOf(event.Key) : 0;
    if (!step || _entries.empty()) continue;
    // The wheel would turn back from one that is not active.
    const int index = ActiveFrom(_selectIndex + step, step > 0 ? 1 : -1);
    // MovePositionAt() throws for an index outside the list. From 28 February, Down skips three
    // inactive days to index 31, which wraps to 0, the 1st.
    MovePositionAt(Wrap(index, _entries.size()));
  }
}

void DOBInputScrollRect::OnLateFrame() {
  ScrollView::OnLateFrame();
  if (_entries.empty()) return;
  if (!IsDragging()) Snap();
  const int middle = static_cast<int>(std::lround(CurrentPosition() / Step()));
  if (std::exchange(_shownIndex, middle) != middle) ShowItems();
}

void DOBInputScrollRect::Snap() {
  const float position = CurrentPosition();
  const int target = ActiveFrom(static_cast<int>(std::nearbyint(position / Step())), -1);
  const float goal = Step() * static_cast<float>(target);
  if (position != goal) {
    // With a step of 104, a position of 1000 has the goal 1040 and moves to 1008. The moves shrink
    // from frame to frame, so SnapEnd is needed to arrive.
    const float moved = position + (goal - position) * SnapRate;
    MovePosition(std::abs(goal - moved) < SnapEnd ? goal : moved);
  }
  Select(target);
}

void DOBInputScrollRect::Select(int index) {
  // The index is stored before the listeners run, so SelectedNumber() already gives them the new
  // number. The same entry in another lap has another index and counts as a change.
  if (std::exchange(_selectIndex, index) == index) return;
  ShowItems();
  OnSelected.Invoke();
}

void DOBInputScrollRect::MakeItems() {
  const auto count = static_cast<std::size_t>(std::clamp(instantiatedItemCount, 1, 100));
  for (; _items.size() > count; _items.pop_back()) Destroy(_items.back()->Owner());
  while (_items.size() < count) {
    _items.push_back(Template::Instantiate<DOBInputScrollItem>(Content()->Owner()));
  }
}

void DOBInputScrollRect::ShowItems() {
  MakeItems();
  for (const auto& item : _items) item->SetActive(!_entries.empty());
  if (_entries.empty()) return;
  const int count = static_cast<int>(_items.size());
  for (int i = 0; i < count; ++i) {
    const int index = _shownIndex - count / 2 + i;
    // With nine views and 12 in the middle, indexes 8 to 16 show. When 13 follows, the view of 8
    // takes 17 and the others keep theirs.
    DOBInputScrollItem& item = *_items[Wrap(index, _items.size())];
    DOBInputScrollData entry = At(index);
    // Compares numbers, not indexes, so repeats of the selected entry in a short list are marked
    // too.
    entry.IsSelected = entry.DateOfBirth == SelectedNumber();
    item.UpdateItemData(entry);
    RectTransform::Of(item.Owner())
        ->SetAnchoredPosition(Direction() * (-Step() * static_cast<float>(index)));
  }
}

}  // namespace Zorvan
