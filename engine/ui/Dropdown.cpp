/*
 * Shows the chosen option in a field and, while open, a list of rows that Show builds anew and
 * Hide destroys. Keys come to OnTyping from the field or, through KeysOfList, from a row that has
 * been selected; _marked is the row that they would pick. A pick closes the list and then sets the
 * value. OnEachFrame compares the present places with those kept in _shownAt and rebuilds the list
 * when the field or the canvas has moved.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/ScrollIntoView.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// On what takes the keys of the open list: they are for the dropdown too.
class KeysOfList : public Component, public ITypingHandler {
 public:
  explicit KeysOfList(Dropdown* dropdown) : _dropdown(dropdown) {}
  void OnTyping(const std::vector<TypingEvent>& typing) override { _dropdown->OnTyping(typing); }

 private:
  Ref<Dropdown> _dropdown;
};

// Around the open list. It is no button, which the tab key would go to first.
class HidesList : public Component, public IPointerDownHandler, public IPointerClickHandler {
 public:
  explicit HidesList(Dropdown* dropdown) : _dropdown(dropdown) {}
  // After a drag the list is still open, and needs its keys.
  void OnPointerDown(PointerEvent&) override {
    EventSystem::Current().SetSelected(_dropdown->Owner());
  }
  void OnPointerClick(PointerEvent&) override { _dropdown->Hide(); }

 private:
  Ref<Dropdown> _dropdown;
};

// The changes to corners, alignment and colour come after Theme::Style, so that it cannot undo
// them.
void StyleRow(Button* row, bool isMarked) {
  const Theme& theme = Theme::Current();
  Theme::Style(row, isMarked ? ButtonStyle::Secondary : ButtonStyle::Quiet);
  row->Get<Image>()->SetCorners(theme.CornerSmall);
  row->Label()->SetAlignment(HorizontalAlignment::Left);
  if (!isMarked) row->Label()->SetColor(theme.Ink);
}

}  // namespace

// The value stays as it is; the caption is refreshed because the first options give value 0 a
// text.
void Dropdown::AddOptions(std::vector<DropdownOption> options) {
  std::ranges::move(options, std::back_inserter(_options));
  RefreshShownValue();
}

void Dropdown::AddOptions(const std::vector<std::string>& texts) {
  for (const std::string& text : texts) _options.push_back({text, nullptr});
  RefreshShownValue();
}

// Goes back to value 0 without telling OnValueChanged.
void Dropdown::ClearOptions() {
  _options.clear();
  _value = 0;
  RefreshShownValue();
}

void Dropdown::Set(int value, bool notify) {
  // With 3 options, 7 becomes 2 and -1 becomes 0. With none, the upper bound is held at 0, since
  // clamp needs it no lower than the lower one.
  value = std::clamp(value, 0, std::max(0, static_cast<int>(_options.size()) - 1));
  if (value == _value) return;
  _value = value;
  RefreshShownValue();
  if (notify) OnValueChanged.Invoke(value);
}

void Dropdown::RefreshShownValue() {
  if (!_caption) return;
  const bool isKnown = _value < static_cast<int>(_options.size());
  _caption->SetText(isKnown ? _options[_value].Text : "");
}

void Dropdown::SetCaption(Text* caption) {
  _caption = caption;
  RefreshShownValue();
}

void Dropdown::OnPointerClick(PointerEvent& event) {
  if (IsActiveAndEnabled() && Reacts()) Show();
}

void Dropdown::OnTyping(const std::vector<TypingEvent>& typing) {
  for (const TypingEvent& event : typing) {
    // Asked again for each event, as one key may close the list that the next would have moved in.
    if (IsShown() && event.What == TypingEvent::Kind::Key) UseKey(event.Key);
  }
}

void Dropdown::UseKey(Key key) {
  if (key == Key::Up || key == Key::Down) return Mark(key == Key::Up ? -1 : 1);
  const bool picks = key == Key::Enter || key == Key::Space;
  if (!picks && key != Key::Escape) return;
  Input::Current().Take(key);
  // Closed first, so that listeners to the new value find no open list. _marked belongs to the
  // dropdown and outlives the rows.
  Hide();
  if (picks) SetValue(_marked);
}

// The arrow keys go on from the row that the tab key has reached.
void Dropdown::Mark(int step) {
  // Relies on one button for each option, in the same order.
  const std::vector<Button*> rows = _list->AllInChildren<Button>();
  const auto selected = std::ranges::find_if(rows, [](const Button* row) {
    return row->Owner() == EventSystem::Current().Selected();
  });
  const int from = selected == rows.end() ? _marked : static_cast<int>(selected - rows.begin());
  // Unmarked before the new one is marked: at either end the clamp keeps the same row, which has
  // to end up marked.
  StyleRow(rows[_marked], false);
  _marked = std::clamp(from + step, 0, static_cast<int>(rows.size()) - 1);
  StyleRow(rows[_marked], true);
  ScrollIntoView(*rows[_marked]->Owner(), rows[_marked]->Get<RectTransform>()->WorldRect());
  // The selection goes back to the field, so the next step counts from _marked and not from a
  // selected row.
  EventSystem::Current().SetSelected(Owner());
}

// The list lies over everything on the canvas; a touch beside it closes it.
void Dropdown::Show() {
  if (IsShown() || _options.empty()) return;
  const Theme& theme = Theme::Current();
  SceneObject* top = Owner();
  while (top->Parent() && top->Parent()->GetInParents<Canvas>()) top = top->Parent();

  SceneObject* list = CreateUi("Dropdown List", top);
  _list = list;
  list->Add<LayoutElement>()->IgnoreLayout = true;
  RectTransform::Of(list)->Stretch();
  // Gives HidesList a surface across the whole canvas on which it can be touched.
  list->Add<Graphic>();
  list->Add<HidesList>(this);

  const auto* own = RectTransform::Of(Owner());
  const Rect field = own->WorldRect();
  const RectTransform* screen = RectTransform::Of(list);
  _shownAt = {field, screen->WorldRect()};
  const Vector2 low = *screen->ToLocal(field.Min()), high = *screen->ToLocal(field.Max());
  const Rect room = screen->LocalRect();
  const float rowHeight = theme.ControlHeight;
  const float wanted = rowHeight * _options.size() + 2 * theme.SpaceSmall;
  const float below = low.Y - room.Y - theme.Space, above = room.MaxY() - high.Y - theme.Space;
  // Opens upwards only when the list does not fit below and has more room above. Wanting 500 with
  // 300 below and 400 above, it opens up at 400 high; with 450 below, it opens down at 450.
  const bool opensDown = below >= std::min(wanted, above);
  const float height = std::min(wanted, opensDown ? below : above);

  auto* card = CreateUi("Card", list)->Add<Image>();
  Theme::StyleCard(card);
  card->SetCorners(theme.Corner);
  // The pivot is the card's left corner nearest the field, so its height grows away from the
  // field.
  card->Rect()->SetPivot({0, opensDown ? 1.f : 0.f});

  auto* view = CreateUi("Rows", card->Owner())->Add<ScrollView>();
  RectTransform::Of(view->Owner())
      ->Stretch(theme.SpaceSmall, theme.SpaceSmall, theme.SpaceSmall, theme.SpaceSmall);
  view->BuildParts();
  // The wanted height counts the rows without gaps.
  view->Content()->Get<VerticalLayoutGroup>()->Spacing = 0;
  float width = high.X - low.X;
  for (int i = 0; i < static_cast<int>(_options.size()); ++i) {
    SceneObject* row = CreateUi(_options[i].Text, view->Content()->Owner());
    RectTransform::Of(row)->SetSize({high.X - low.X, rowHeight});
    auto* button = row->Add<Button>();
    // Comes before SetLabel, which does nothing without a text, and after SetSize, since a button
    // without a given size would take its default one.
    button->BuildParts();
    row->Add<KeysOfList>(this);
    button->SetLabel(_options[i].Text);
    StyleRow(button, i == _value);
    // The field may be no more than its arrow.
    width = std::max(width, std::ceil(button->Label()->PreferredWidth()) + 2 * theme.Space +
                                2 * theme.SpaceSmall);
    button->OnClick.AddListener(this, [this, i] {
      Hide();
      SetValue(i);
    });
  }
  width = std::min(width, room.Width);
  card->Rect()->SetSizeDelta({width, height});
  // Moved left where it would stick out on the right: a field at 200, a width of 400 and a right
  // edge of 540 give 140. The position counts from the room's centre.
  card->Rect()->SetAnchoredPosition(
      Vector2{std::min(low.X, room.MaxX() - width), opensDown ? low.Y - 8 : high.Y + 8} -
      room.Center());
  _marked = _value;
  // Laid out anew, the list has lost the row that had the keys.
  EventSystem::Current().SetSelected(Owner());
  const int last = static_cast<int>(_options.size()) - 1;
  // 1 is the top: value 1 among 5 options gives 1 - 1/4 = 0.75. The check keeps a single option
  // from dividing by zero.
  view->SetVerticalPosition(last > 0 ? 1 - static_cast<float>(_value) / last : 1);
}

// Its field moves with the screen, and may take some frames for it.
void Dropdown::OnEachFrame() {
  if (!IsShown()) return;
  const Place now{RectTransform::Of(Owner())->WorldRect(), RectTransform::Of(_list.Get())->WorldRect()};
  if (now == _shownAt) return;
  Hide();
  // The mark starts at the current value again.
  Show();
}

void Dropdown::Hide() {
  Destroy(_list.Get());
}

void Dropdown::BuildParts() {
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({560, theme.ControlHeight});
  if (!Get<LayoutElement>()) Owner()->Add<LayoutElement>()->MinWidth = 240;
  if (!Get<Graphic>()) {
    auto* ground = Owner()->Add<Image>();
    ground->SetColor(theme.Surface);
    ground->SetCorners(theme.Corner);
    ground->SetBorder(theme.Line, 3);
  }
  // An object that already has a caption or children keeps its own arrangement; no arrow or
  // caption is made for it here.
  if (_caption || !Owner()->Children().empty()) return;

  auto* arrow = CreateUi("Arrow", Owner())->Add<Image>();
  arrow->Rect()->Pin({1, 0.5f}, {-theme.Space, 0}, {theme.IconSize, theme.IconSize});
  arrow->SetIcon("down");
  arrow->SetColor(theme.InkSoft);
  arrow->RaycastTarget = false;
  auto* caption = CreateUi("Caption", Owner())->Add<Text>();
  // The right inset leaves room for the arrow and a space on both its sides.
  caption->Rect()->Stretch(theme.Space + 8, 0, theme.Space * 2 + theme.IconSize, 0);
  caption->RaycastTarget = false;
  TextStyle style = caption->Style();
  style.Vertical = VerticalAlignment::Middle;
  style.AutoSize = true;
  style.MinSize = theme.CaptionSize;
  caption->SetStyle(std::move(style));
  SetCaption(caption);
}

}  // namespace Zorvan
