/*
 * Turns clicks, drags, typed text and keys into changes of one string, with a caret, a selection,
 * undo and a composition kept apart from the string until the input method is done. Editing begins
 * by way of the selection, from Activate over OnSelect to Begin, and ends in Deactivate. Typing,
 * pasting and erasing meet in Insert, which filters the new text, records the old one for undo,
 * moves the caret and then tells the listeners. Set and Return exchange the whole text without
 * that filter. These paths end in Show, which hands the visible text to the text component and
 * scrolls it to the caret, so the layout read afterwards fits the fields.
 */
#include "engine/ui/InputField.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <utility>

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/input/Input.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/TakesTaps.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextPlaces.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

// One UTF-16 unit long, though three bytes in UTF-8: ShownText relies on that to keep positions
// equal in the hidden and the real text.
constexpr std::string_view Bullet = "•";

bool IsDigit(char32_t c) {
  return c >= '0' && c <= '9';
}
bool IsLetter(char32_t c) {
  // Setting bit 32 turns an ASCII capital into its small letter: 'A' is 0x41 and becomes 0x61.
  // Letters beyond ASCII do not pass.
  return (c | 32) >= 'a' && (c | 32) <= 'z';
}

// The strings are UTF-8, so a byte offset has to go through here before it is compared with a
// caret position.
int Units(std::string_view text) {
  return static_cast<int>(Utf8::Utf16Length(text));
}

// The place itself, or the end of the text element around it.
int OutsideElements(std::string_view text, int position) {
  // In "a😀b" the elements end at 1, 3 and 4, so position 2 becomes 3 while 1 stays 1. A negative
  // position gives 0 and one beyond the text gives its length.
  int place = 0;
  for (const std::string_view element : Utf8::Elements(text)) {
    if (place >= position) break;
    place += Units(element);
  }
  return place;
}

// The beginning of the next word, or of the one before the position.
int WordBeside(std::string_view text, int position, int step) {
  // Forward, the first break behind the position wins, or the end of the text if there is none.
  // Backward, the loop goes on overwriting the place, so the last break before the position is
  // left, or 0. Both need the breaks in ascending order.
  int place = step > 0 ? Units(text) : 0;
  for (const std::size_t word : Unicode::WordBreaks(text)) {
    const int at = Units(text.substr(0, word));
    if (step > 0 && at > position) return at;
    if (step < 0 && at < position) place = at;
  }
  return place;
}

}  // namespace

// The caret, the selection and the line under a text that is still being composed.
class InputField::Caret : public Graphic {
 public:
  explicit Caret(InputField* field) : _field(field) { RaycastTarget = false; }

  bool DrawsNothing() const override {
    // Draw uses the field and its text component without asking again, so it may run only where
    // this has found both.
    if (!_field || !_field->_isEditing || !_field->_textComponent) return true;
    return _field->_anchor == _field->_caret && _field->_composition.empty() && !IsLit();
  }

  void Draw(Painter& painter, const Zorvan::Rect& area) override {
    const Theme& theme = Theme::Current();
    const TextLayout& layout = _field->_textComponent->Layout();
    const int start = std::min(_field->_anchor, _field->_caret);
    const int selected = std::max(_field->_anchor, _field->_caret) - start;
    for (const Zorvan::Rect& line : layout.Areas(start, selected)) {
      painter.Fill(line, theme.Accent.WithAlpha(0.25f));
    }
    // ShownText puts the composition in at the caret, so in the layout it covers the units from
    // _caret on.
    for (Zorvan::Rect line : layout.Areas(_field->_caret, Units(_field->_composition))) {
      painter.Fill({line.X, line.MaxY() - 3, line.Width, 3}, theme.Accent);
    }
    if (!IsLit()) return;
    Zorvan::Rect caret = layout.CaretAt(_field->ShownCaret());
    // Four wide and moved back by two, the bar lies centred on the gap between two letters; at the
    // very beginning it stays at 0 instead of leaving the text's area.
    caret.X = std::max(caret.X - 2, 0.f);
    caret.Width = 4;
    painter.Fill(caret, theme.Accent, 2);
  }

  // It blinks: in the dark half of each second the caret draws nothing.
  bool IsLit() const {
    // Counted from the last move of the caret, so it is lit right after each one: 0.2 seconds
    // later it shows, 1.7 seconds later the remainder is 0.7 and it is dark.
    const double since = App::Current().Time().UnscaledTime() - _field->_caretTime;
    return std::fmod(since, 1) < 0.5;
  }

 private:
  Ref<InputField> _field;
};

void InputField::Set(std::string text, bool notify) {
  // The comparison comes after the cut: a text that differs only in what is cut off counts as
  // equal and leaves caret and composition alone.
  text = Cut(std::move(text));
  if (text == _text) return;
  _text = std::move(text);
  _composition.clear();
  _caret = std::min(_caret, Length());
  _anchor = std::min(_anchor, Length());
  Show();
  // Listeners get a copy, so one that sets the text again does not change the string that is being
  // handed round.
  if (notify) OnValueChanged.Invoke(std::string(_text));
}

std::string InputField::Cut(std::string text) const {
  // The carriage returns go before the limit counts. For a single line with a limit of 3,
  // "a\r\nbc" becomes "a\nbc", then "a bc" and at last "a b".
  std::erase(text, '\r');
  if (_lines == LineType::Single) std::ranges::replace(text, '\n', ' ');
  if (CharacterLimit > 0) text = std::string(Utf8::Utf16Substring(text, 0, CharacterLimit));
  return text;
}

void InputField::Activate(BeginEditReason reason) {
  if (_isEditing || !IsActiveAndEnabled() || !Reacts()) return;
  // Begin hands this on to OnBeginEdit, and on the way through Select it gets no argument, so it
  // has to be in place before the selection changes.
  _reason = reason;
  if (EventSystem::Current().Selected() == Owner()) return Begin();
  Select();
  _reason = BeginEditReason::ProgrammaticSelect;
}

void InputField::OnSelect() {
  OnSelectionChanged.Invoke(true);
  // A listener may have taken the selection away again.
  if (EventSystem::Current().Selected() == Owner() && Reacts()) Begin();
}

void InputField::Begin() {
  if (_isEditing) return;
  // Set before the caret moves: KeepCaretInView leaves the text at rest while nobody edits, and
  // the end of a long text would stay out of sight.
  _isEditing = true;
  // Undo reaches back only to the beginning of this editing.
  _earlier.clear();
  _later.clear();
  ShowFocus();
  SetCaretPosition(Length());
  ScreenKeyboard::Current().Show();
  OnBeginEdit.Invoke(_reason);
}

void InputField::Deactivate(EndEditReason reason) {
  if (!_isEditing) return;
  // Cleared first, because dropping the selection below can lead through OnDeselect back to here;
  // the second call then returns at once and OnEndEdit is told only once, with the first reason.
  _isEditing = false;
  ScreenKeyboard::Current().Hide();
  if (IsDestroyed()) return;
  // What stands in the field counts, whether or not the input method was done with it.
  if (!_composition.empty()) Insert(std::exchange(_composition, {}));
  ShowFocus();
  Show();
  OnEndEdit.Invoke(std::string(_text), reason);
  EventSystem& events = EventSystem::Current();
  // A listener may have begun editing again or selected something else; that selection is left
  // alone.
  if (!_isEditing && events.Selected() == Owner()) events.SetSelected(nullptr);
}

void InputField::OnDeselect() {
  // When editing has ended already this does nothing, so OnEndEdit comes before the news that the
  // selection is gone.
  Deactivate(EndEditReason::UserDeselect);
  OnSelectionChanged.Invoke(false);
}

void InputField::OnDisabled() {
  Deactivate(EndEditReason::ProgrammaticDeselect);
}

// A press may become a drag of the list around: only the click selects.
void InputField::OnPointerDown(PointerEvent& event) {}

std::optional<int> InputField::BeginAt(Vector2 screenPoint) {
  if (!Reacts()) return std::nullopt;
  // Looked up before Activate, because Begin puts the caret at the end and may scroll the text
  // away from under the point.
  const int place = _textComponent ? PlaceAt(screenPoint) : Length();
  if (!_isEditing) {
    Activate(BeginEditReason::UserSelect);
    // It shows its end by now: the text would move away under the mouse.
    if (_textComponent) _textComponent->Rect()->SetAnchoredPosition(_restingPlace);
  }
  // A listener may have ended the editing at once, and during a composition the caret has to stay
  // where the composition hangs.
  if (!_isEditing || !_composition.empty()) return std::nullopt;
  return place;
}

void InputField::OnPointerClick(PointerEvent& event) {
  // Read before BeginAt, which may begin editing: a Shift click that only opens the field has no
  // earlier caret to extend from.
  const bool extends = _isEditing && Input::Current().IsDown(Key::Shift);
  const std::optional<int> pressed = BeginAt(event.Position);
  if (!pressed) return;
  const int place = *pressed;
  if (extends) return MoveCaret(place, true);
  const double now = App::Current().Time().UnscaledTime();
  // A hand that slips a little may be nearer to the next letter.
  const bool isThere = std::abs(place - std::exchange(_clickPlace, place)) <= 1;
  // Place and time are both replaced at every counted click, whatever the outcome. Quick clicks at
  // 7 and 8 count as two; one at 12 after them starts again at 1.
  const bool isSoon = now - std::exchange(_clickTime, now) < EventSystem::DoubleClickSeconds;
  _clicks = isSoon && isThere ? _clicks + 1 : 1;
  _clicks == 1 ? SetCaretPosition(place) : SelectAround(place);
}

// The word, and not the space behind it; from the third click on the whole line.
void InputField::SelectAround(int place) {
  // Words in a password are not told apart, since the width of a selection would show where they
  // end.
  if (_clicks > 2 || Content == ContentType::Password) {
    const std::string_view text = _text;
    const std::size_t at = Utf8::BytePosition(text, place);
    // Without a line break before the place, rfind gives npos and adding 1 wraps round to 0, the
    // beginning of the text. In "ab\ncd" with place 4 the break is at 2, so the selection runs
    // from 3 to 5.
    const std::size_t start = text.substr(0, at).rfind('\n') + 1;
    return SetSelection(Units(text.substr(0, start)), Units(text.substr(0, text.find('\n', at))));
  }
  // The end is sought first and the start backward from it. In "ab cd" with place 1, an end at 3
  // leads to start 0, and dropping the space leaves 0 to 2.
  int end = WordBeside(_text, place, 1);
  const int start = WordBeside(_text, end, -1);
  while (end > start && Utf8::Utf16Substring(_text, end - 1, 1) == " ") --end;
  SetSelection(start, end);
}

void InputField::OnBeginDrag(PointerEvent& event) {
  // Taken from where the button went down, so letters crossed before the drag was noticed are
  // selected too.
  const std::optional<int> place = BeginAt(event.PressPosition);
  if (!place) return;
  _isSelecting = true;
  SetCaretPosition(*place);
}

void InputField::OnDrag(PointerEvent& event) {
  if (_isSelecting && _isEditing) MoveCaret(PlaceAt(event.Position), true);
}

// A mouse that rests beyond the edge goes on through the text.
void InputField::OnEachFrame() {
  if (!_isSelecting || !_isEditing) return;
  const int place = PlaceAt(Input::Current().MousePosition());
  // Each move scrolls the text under the resting mouse, so the next frame finds a further place.
  // Without the comparison the caret would start its blinking anew in every frame.
  if (place != _caret) MoveCaret(place, true);
}

// Beyond the edges it is the nearest place that is out of sight.
int InputField::PlaceAt(Vector2 screenPoint) const {
  const RectTransform* rect = _textComponent->Rect();
  const std::optional<Vector2> point = rect->ToLocal(screenPoint);
  if (!point) return _caret;
  const TextLayout& layout = _textComponent->Layout();
  const Rect area = rect->LocalRect();
  // The text's area moved back to its resting place is the visible window, seen from the text.
  // Scrolled 50 to the left, the window begins 50 further right in it. Half a line more on each
  // side lets a point outside reach just beyond the edge.
  const Rect window =
      area.Moved(_restingPlace - rect->AnchoredPosition()).Grown(layout.CaretAt(_caret).Height / 2);
  const Vector2 near{std::clamp(point->X, window.X, window.MaxX()),
                     std::clamp(point->Y, window.Y, window.MaxY())};
  // Local y runs up from below while the layout counts down from the top, hence the subtraction.
  // The layout may hold a composition as well, so its places can exceed the length of the text.
  return std::min(layout.CaretNear({near.X - area.X, area.MaxY() - near.Y}), Length());
}

void InputField::ShowFocus() {
  const Theme& theme = Theme::Current();
  if (_ground) _ground->SetBorder(_isEditing ? theme.Accent : theme.Line, _isEditing ? 5 : 3);
}

int InputField::Length() const {
  return Units(_text);
}

void InputField::SetSelection(int start, int end) {
  // The anchor has to be set before MoveCaret, which shows the selection with both ends.
  _anchor = OutsideElements(_text, start);
  MoveCaret(end, true);
}

void InputField::MoveCaret(int position, bool keepAnchor) {
  _caret = OutsideElements(_text, position);
  if (!keepAnchor) _anchor = _caret;
  // Starts the blinking anew, so that the caret can be seen while it moves.
  _caretTime = App::Current().Time().UnscaledTime();
  Show();
}

std::string InputField::SelectedText() const {
  const int start = std::min(_anchor, _caret);
  return std::string(Utf8::Utf16Substring(_text, start, std::max(_anchor, _caret) - start));
}

// The caret never stands within a text element.
int InputField::Beside(int position, int step) const {
  // Forward it is the end of the first element that begins at or behind the position, backward the
  // beginning of the first that ends there or later. In "a😀b" a step right from 1 gives 3, and a
  // step left from 3 gives 1.
  int place = 0;
  for (const std::string_view element : Utf8::Elements(_text)) {
    const int next = place + Units(element);
    if (step > 0 ? place >= position : next >= position) return step > 0 ? next : place;
    place = next;
  }
  return step > 0 ? Length() : place;
}

int InputField::OneLine(int step) {
  if (!_textComponent || _lines == LineType::Single) return step < 0 ? 0 : Length();
  const TextLayout& layout = _textComponent->Layout();
  const Rect caret = layout.CaretAt(_caret);
  // Aims at the middle of the neighbouring line: a caret from 40 to 60 has its centre at 50, so
  // one line up is 30. At least 1 is added or taken, so a caret without height still moves the
  // point.
  const float y = caret.Center().Y + step * std::max(caret.Height, 1.f);
  if (y < 0) return 0;
  return std::min(layout.CaretNear({caret.X, y}), Length());
}

int InputField::EndOfLine(int side) {
  if (!_textComponent || _lines == LineType::Single) return side < 0 ? 0 : Length();
  const TextLayout& layout = _textComponent->Layout();
  // These are the ends of the line as it is wrapped on the screen, not those between two line
  // breaks.
  const float x = side < 0 ? 0 : _textComponent->Rect()->Width();
  return std::min(layout.CaretNear({x, layout.CaretAt(_caret).Center().Y}), Length());
}

Rect InputField::CaretPlace() const {
  if (!_textComponent) return RectTransform::Of(Owner())->WorldRect();
  return PlaceOnScreen(*_textComponent, _textComponent->Layout().CaretAt(_caret));
}

void InputField::OnTyping(const std::vector<TypingEvent>& typing) {
  for (const TypingEvent& event : typing) {
    // Asked for every event, as the one before, or a listener it called, may have ended the
    // editing.
    if (!_isEditing) return;
    switch (event.What) {
      case TypingEvent::Kind::Text:
        _composition.clear();
        Insert(event.Text);
        break;
      case TypingEvent::Kind::Composition:
        // Some input methods say after every key that nothing is composed; what is selected stays.
        if (event.Text.empty() && _composition.empty()) break;
        // The first composed letter replaces the selection just as a typed one would.
        if (!event.Text.empty() && _anchor != _caret) Insert("");
        _composition = event.Text;
        // The composition is not yet part of the text: it is shown here, but OnValueChanged waits
        // until it is inserted.
        MoveCaret(_caret, false);
        break;
      case TypingEvent::Kind::Key:
        // Until it is done, a composition keeps the keys to itself.
        if (!_composition.empty()) {
          Input::Current().Take(event.Key);
          break;
        }
        event.Control ? PressControlKey(event) : PressKey(event);
        break;
    }
  }
}

void InputField::PressKey(const TypingEvent& event) {
  const bool hasSelection = _anchor != _caret;
  const int start = std::min(_anchor, _caret), end = std::max(_anchor, _caret);
  const auto beside = [&](int step) {
    const bool byWord = event.Control && Content != ContentType::Password;
    return byWord ? WordBeside(_text, _caret, step) : Beside(_caret, step);
  };
  switch (event.Key) {
    case Key::Left:
      // With 2 to 5 selected, the left key goes to 2 and the right key to 5 without a further
      // step; with Shift the caret itself moves on from where it is.
      MoveCaret(hasSelection && !event.Shift ? start : beside(-1), event.Shift);
      break;
    case Key::Right:
      MoveCaret(hasSelection && !event.Shift ? end : beside(1), event.Shift);
      break;
    case Key::Up:
      MoveCaret(OneLine(-1), event.Shift);
      break;
    case Key::Down:
      MoveCaret(OneLine(1), event.Shift);
      break;
    case Key::Home:
      MoveCaret(event.Control ? 0 : EndOfLine(-1), event.Shift);
      break;
    case Key::End:
      MoveCaret(event.Control ? Length() : EndOfLine(1), event.Shift);
      break;
    case Key::Backspace:
      // Without a selection, start and end are both the caret, so this erases the element before
      // it, or with Control back to the beginning of a word. At 0 both ends are equal and Erase
      // does nothing.
      Erase(hasSelection ? start : beside(-1), end);
      break;
    case Key::Delete:
      Erase(start, hasSelection ? end : beside(1));
      break;
    case Key::Enter:
      // Nothing to say to what has come over the field: the key is for that.
      if (_text.empty() && !TakesTaps(*Owner())) break;
      Input::Current().Take(Key::Enter);
      if (_lines == LineType::MultiNewline) return Insert("\n");
      // Told while editing still goes on: if a listener empties the text here, OnEndEdit reports
      // the empty one.
      OnSubmit.Invoke(std::string(_text));
      Deactivate(EndEditReason::KeyboardDone);
      break;
    case Key::Escape:
      // What has come over the field meanwhile goes first.
      if (!TakesTaps(*Owner())) break;
      Input::Current().Take(Key::Escape);
      // Nothing is taken back: what has been typed stays in the field and OnEndEdit reports it.
      Deactivate(EndEditReason::KeyboardCancel);
      break;
    default:
      break;
  }
}

void InputField::PressControlKey(const TypingEvent& event) {
  Input& input = Input::Current();
  // A password does not reach the clipboard, and cutting one leaves it in the field.
  const bool canCopy = _anchor != _caret && Content != ContentType::Password;
  switch (event.Key) {
    case Key::A:
      SetSelection(0, Length());
      break;
    case Key::C:
      if (canCopy) input.SetClipboard(SelectedText());
      break;
    case Key::X:
      if (canCopy) {
        input.SetClipboard(SelectedText());
        Erase(std::min(_anchor, _caret), std::max(_anchor, _caret));
      }
      break;
    case Key::V: {
      // What was copied often ends with its line; those within it stay apart.
      std::string text = input.Clipboard();
      text.erase(text.find_last_not_of("\r\n") + 1);
      std::ranges::replace(text, '\t', ' ');
      // Allows would drop the line breaks and join the words: "a\nb" becomes "a b" here instead of
      // "ab".
      if (_lines != LineType::MultiNewline) std::ranges::replace(text, '\n', ' ');
      Insert(text);
      break;
    }
    case Key::Z:
      event.Shift ? Return(_later, _earlier) : Return(_earlier, _later);
      break;
    case Key::Y:
      Return(_later, _earlier);
      break;
    default:
      // Arrows, Home, End and the erasing keys go on with Control still set, which there means
      // whole words or the ends of the text.
      PressKey(event);
  }
}

bool InputField::Allows(char32_t c, std::string_view before) const {
  if (c == '\n') return _lines == LineType::MultiNewline;
  if (Unicode::IsDisturbing(c)) return false;
  switch (Content) {
    case ContentType::IntegerNumber:
      return IsDigit(c) || (c == '-' && before.empty());
    case ContentType::DecimalNumber:
      // What was let through before counts as standing in front, so "1.5.2" pasted into an empty
      // field becomes "1.52", and a minus passes only as the very first character.
      return IsDigit(c) || (c == '-' && before.empty()) ||
             (c == '.' && before.find('.') == std::string_view::npos);
    case ContentType::Pin:
      return IsDigit(c);
    case ContentType::Alphanumeric:
      return IsDigit(c) || IsLetter(c);
    case ContentType::EmailAddress:
      return c > ' ' && c < 0x7f;
    default:
      return true;
  }
}

void InputField::Insert(std::string_view text) {
  const int start = std::min(_anchor, _caret), end = std::max(_anchor, _caret);
  // The selection is in neither part, so it makes room under the limits: with a limit of 5 and
  // "ll" selected in "hello", two new letters fit.
  const std::string before(Utf8::Utf16Substring(_text, 0, start));
  const std::string after(Utf8::Utf16Substring(_text, end));
  const std::string inserted = Fitting(text, before, after);
  // What finds no room takes nothing away either.
  if (inserted.empty() && !text.empty()) return Show();
  // Putting the same text over itself leaves no step for undo and tells nobody.
  const bool isChanged = before + inserted + after != _text;
  // Has to come before the assignment, because it stores the text as it still is.
  if (isChanged) Remember(inserted, start, end);
  _text = before + inserted + after;
  MoveCaret(start + Units(inserted), false);
  if (isChanged) OnValueChanged.Invoke(std::string(_text));
}

std::string InputField::Fitting(std::string_view text, const std::string& before,
                                const std::string& after) const {
  // Begins with what stands before the caret, so that Allows sees the whole text in front of each
  // character; that part is cut off again below.
  std::string typed = before;
  for (std::size_t i = 0; i < text.size();) {
    const std::size_t from = i;
    const char32_t character = Utf8::Next(text, i);
    if (!Allows(character, typed)) continue;
    // The limit stops what is typed; what stands behind the caret stays.
    if (CharacterLimit > 0 &&
        Units(typed) + Units(text.substr(from, i - from)) + Units(after) > CharacterLimit) {
      // Stops instead of skipping, so that a shorter character further on does not slip in behind
      // one that found no room.
      break;
    }
    typed += text.substr(from, i - from);
  }
  const std::string inserted = typed.substr(before.size());
  if (LineLimit <= 0 || !_textComponent || _lines == LineType::Single) return inserted;

  const auto start = [&](std::size_t count) { return Utf8::FirstElements(inserted, count); };
  // Lays out the whole text as it would become, since new words can also push what follows onto
  // another line.
  const auto fits = [&](std::size_t count) {
    const TextLayout layout(before + std::string(start(count)) + after, _textComponent->Style(),
                            _textComponent->Rect()->Width());
    return std::ssize(layout.Lines()) <= LineLimit;
  };
  const std::size_t whole = Utf8::ElementCount(inserted);
  if (whole == 0 || fits(whole)) return inserted;
  const auto counts = std::views::iota(std::size_t{1}, whole);
  // Finds by halving the largest number of elements that fits, given that more text never takes
  // fewer lines. With five elements, counts 1 to 4 are searched; if 1 and 2 fit, the point lies at
  // index 2 and two elements stay. If none fits, nothing is left.
  return std::string(start(std::ranges::partition_point(counts, fits) - counts.begin()));
}

void InputField::Remember(std::string_view inserted, int start, int end) {
  constexpr std::size_t Most = 100;
  const bool isErased = inserted.empty();
  const bool isLetter = Utf8::ElementCount(inserted) <= 1;
  // Typed letters begin where the last one ended, and erasing backward ends where the last one
  // began. Typing "ab c" stores "" at the a and "ab" at the space, so two steps back lead over
  // "ab" to the empty text.
  const bool isNext = isLetter && inserted != " " && isErased == _wasErased && _editedAt >= 0 &&
                      (start == _editedAt || end == _editedAt);
  _wasErased = isErased;
  _editedAt = isLetter ? start + Units(inserted) : -1;
  // What was undone belongs to a text that this edit has left behind.
  _later.clear();
  if (isNext && !_earlier.empty()) return;
  if (_earlier.size() == Most) _earlier.erase(_earlier.begin());
  // Goes back with the caret behind what was replaced.
  _earlier.push_back({_text, end});
}

void InputField::Return(std::vector<Version>& from, std::vector<Version>& to) {
  if (from.empty()) return;
  // The present text goes to the other list first, so that each step can be taken the other way
  // again.
  to.push_back({_text, _caret});
  const Version version = std::move(from.back());
  from.pop_back();
  _text = version.Text;
  // The next letter then starts a step of its own, even where the last one was typed.
  _editedAt = -1;
  SetCaretPosition(version.Caret);
  OnValueChanged.Invoke(std::string(_text));
}

void InputField::Erase(int start, int end) {
  if (start == end) return;
  // Makes the range the selection and puts nothing in its place, so erasing gets its undo step and
  // its event from Insert.
  _anchor = start;
  _caret = end;
  Insert("");
}

std::string InputField::ShownText() const {
  const std::size_t caret = Utf8::BytePosition(_text, _caret);
  const std::string text = _text.substr(0, caret) + _composition + _text.substr(caret);
  if (Content != ContentType::Password && Content != ContentType::Pin) return text;
  std::string hidden;
  // One for each unit and not for each letter: an emoji of two units shows two, and caret and
  // selection still match the layout.
  for (int i = Units(text); i > 0; --i) hidden += Bullet;
  return hidden;
}

int InputField::ShownCaret() const {
  return _caret + Units(_composition);
}

void InputField::Show() {
  // The text goes in first, because the scrolling at the end measures the new layout.
  if (_textComponent) _textComponent->SetText(ShownText());
  if (_placeholder) _placeholder->SetEnabled(_text.empty() && _composition.empty());
  if (_caretGraphic) _caretGraphic->Redraw();
  KeepCaretInView();
}

void InputField::KeepCaretInView() {
  if (!_textComponent) return;
  RectTransform* rect = _textComponent->Rect();
  const Vector2 room = rect->Size();
  const TextLayout& layout = _textComponent->Layout();
  const Rect caret = layout.CaretAt(ShownCaret());
  // In a window of 100 with a length of 150, a caret from 120 to 124 moves the text from 0 to -24.
  // Back at 10 to 14 it moves to -10, just enough to show it. A text that fits returns to 0.
  const auto shift = [&](float old, float from, float to, float size, float length) {
    if (!_isEditing || length <= size) return 0.f;
    // As little as keeps the caret in the window, and never so far that room stays unused.
    return std::min(std::max({old, -from, size - length}), size - to);
  };
  Vector2 place = rect->AnchoredPosition() - _restingPlace;
  if (_lines == LineType::Single) {
    // The caret's own width is added to the text, or there would be no room for it behind the last
    // letter.
    place = {shift(place.X, caret.X, caret.X + 4, room.X, layout.PreferredWidth() + 4), 0};
  } else {
    // The layout counts y downward and the anchored position upward, so the sign is turned on the
    // way in and out: going to later lines moves the text up.
    place = {0, -shift(-place.Y, caret.Y, caret.MaxY(), room.Y, layout.PreferredHeight())};
  }
  rect->SetAnchoredPosition(_restingPlace + place);
  // The caret draws in the coordinates of the text's layout and has to move along with it.
  if (_caretGraphic) _caretGraphic->Rect()->SetAnchoredPosition(_restingPlace + place);
}

void InputField::SetLines(LineType lines) {
  _lines = lines;
  const bool isSingle = lines == LineType::Single;
  if (SceneObject* window = Owner()->FindChild("Text Area")) {
    // A single line lies in the middle; the first of many would touch the frame.
    const Theme& theme = Theme::Current();
    const float side = theme.Space + 8, end = isSingle ? theme.SpaceSmall : theme.Space;
    RectTransform::Of(window)->Stretch(side, end, side, end);
  }
  // Both get the same wrapping and alignment, so the placeholder lies where the typed text will
  // begin.
  for (Text* text : {_textComponent.Get(), _placeholder.Get()}) {
    if (!text) continue;
    TextStyle style = text->Style();
    style.Wrap = !isSingle;
    text->SetStyle(std::move(style));
    text->SetAlignment(HorizontalAlignment::Left,
                       isSingle ? VerticalAlignment::Middle : VerticalAlignment::Top);
  }
  Show();
}

void InputField::SetTextComponent(Text* text) {
  _textComponent = text;
  if (!text) return;
  TextStyle style = text->Style();
  // Tags that someone types stay plain letters, and positions in the layout match those in the
  // text.
  style.RichText = false;
  style.Wrap = _lines != LineType::Single;
  text->SetStyle(std::move(style));
  // Scrolling is measured from here, so the text has to be in its unscrolled place when it is
  // handed over.
  _restingPlace = text->Rect()->AnchoredPosition();

  // Behind the text, in just its place.
  SceneObject* object = CreateUi("Caret", text->Owner()->Parent());
  // Taking the text's index pushes the text one further, so the selection is painted before the
  // letters.
  object->SetSiblingIndex(text->Owner()->SiblingIndex());
  auto* rect = RectTransform::Of(object);
  rect->SetPivot(text->Rect()->Pivot());
  rect->SetAnchors(text->Rect()->AnchorMin(), text->Rect()->AnchorMax());
  rect->SetSizeDelta(text->Rect()->SizeDelta());
  rect->SetAnchoredPosition(_restingPlace);
  _caretGraphic = object->Add<Caret>(this);
  Show();
}

void InputField::SetPlaceholder(Text* text) {
  _placeholder = text;
  Show();
}

void InputField::SetPlaceholderText(std::string text) {
  if (_placeholder) _placeholder->SetText(std::move(text));
}

void InputField::BuildParts() {
  GivesWay = false;
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) {
    rect->SetSize({720, theme.ControlHeight * (_lines == LineType::Single ? 1 : 3)});
  }
  if (!Get<LayoutElement>()) Owner()->Add<LayoutElement>()->MinWidth = 240;
  // An object that brings its own graphic keeps it; _ground then stays empty and ShowFocus changes
  // no border.
  if (!Get<Graphic>()) {
    auto* ground = Owner()->Add<Image>();
    ground->SetColor(theme.Surface);
    ground->SetCorners(theme.Corner);
    _ground = ground;
    ShowFocus();
  }
  // Children that are already there are taken for a layout of its own, and nothing is added to
  // them.
  if (_textComponent || !Owner()->Children().empty()) return;

  SceneObject* window = CreateUi("Text Area", Owner());
  // Cuts off what KeepCaretInView has scrolled out of the window.
  window->Add<RectMask>();
  const auto add = [&](const char* name) {
    auto* text = CreateUi(name, window)->Add<Text>();
    text->Rect()->Stretch();
    text->RaycastTarget = false;
    return text;
  };
  Text* placeholder = add("Placeholder");
  placeholder->SetColor(theme.InkSoft);
  SetPlaceholder(placeholder);
  SetTextComponent(add("Text"));
  // The value is the same, but margins, wrapping and alignment reach the new parts only now that
  // the window and both texts exist.
  SetLines(_lines);
}

}  // namespace Zorvan
