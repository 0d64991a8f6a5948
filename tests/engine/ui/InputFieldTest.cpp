/*
 * Types, clicks and drags in one input field and checks its text, caret and selection, and what
 * its listeners hear. The fixture creates the field and writes its three events to one log, so a
 * test can compare their order too. Input is fed to the current Input and takes effect when a
 * frame is stepped, which the small helpers do. Caret positions count UTF-16 units, so an emoji
 * takes two.
 */
#include "engine/input/ScreenKeyboard.h"
#include "engine/text/Utf8.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "tests/engine/ui/UiTest.h"

namespace Zorvan {
namespace {

using Log = std::vector<std::string>;

// The log holds a changed text as it is, the end of editing as "end", the text and the number of
// the reason, and the selection as "selected" or "left".
class InputFieldTest : public UiTest {
 protected:
  InputFieldTest() : _field(CreateWidget<InputField>("Field", _canvas)) {
    _field->OnValueChanged.AddListener([this](const std::string& text) { _log.push_back(text); });
    _field->OnEndEdit.AddListener([this](const std::string& text, EndEditReason reason) {
      _log.push_back("end " + text + " " + std::to_string(static_cast<int>(reason)));
    });
    _field->OnSelectionChanged.AddListener(
        [this](bool isSelected) { _log.push_back(isSelected ? "selected" : "left"); });
  }
  void Press(Key key, bool shift = false, bool control = false) {
    Input::Current().FeedKey(key, true, shift, control);
    Input::Current().FeedKey(key, false);
    Step();
  }
  void Type(const char* text) {
    Input::Current().FeedText(text);
    Step();
  }
  // On the screen, the left edge of a letter.
  Vector2 At(int letter) const {
    // The layout counts from the left edge of the text, which itself moves when the field scrolls,
    // so the result has to be asked for again after that. The height is the middle of the text,
    // which fits a single line.
    const Rect text = _field->TextComponent()->Rect()->WorldRect();
    return {text.X + _field->TextComponent()->Layout().CaretAt(letter).X, text.Center().Y};
  }

  InputField* _field;
  Log _log;
};

// What is typed before the tap is dropped. The caret then goes back between the two letters, so
// the next one lands there. On leaving, the end of the edit is told before the loss of the
// selection.
TEST_F(InputFieldTest, TapTypeAndLeave) {
  Type("lost");
  EXPECT_EQ(_field->GetText(), "");
  Tap(Middle(_field->Owner()));
  EXPECT_TRUE(_field->IsEditing());
  EXPECT_TRUE(ScreenKeyboard::Current().IsWanted());
  Type("ab");
  Press(Key::Left);
  Type("街");
  EXPECT_EQ(_field->GetText(), "a街b");
  EXPECT_FALSE(_field->Placeholder()->IsEnabled());
  Tap({5, 5});
  EXPECT_FALSE(ScreenKeyboard::Current().IsWanted());
  EXPECT_EQ(_log, (Log{"selected", "ab", "a街b", "end a街b 0", "left"}));
}

TEST_F(InputFieldTest, CompositionShowsButDoesNotCountYet) {
  _field->Activate();
  Type("さ");
  Input::Current().FeedComposition("まち");
  Step();
  EXPECT_EQ(_field->TextComponent()->GetText(), "さまち");
  EXPECT_EQ(_field->GetText(), "さ");
  // While a composition is open this key belongs to the input method, so the finished letter
  // before it must survive.
  Press(Key::Backspace);
  EXPECT_EQ(_field->GetText(), "さ");
  Input::Current().FeedComposition("");
  Input::Current().FeedText("街");
  Step();
  EXPECT_EQ(_field->GetText(), "さ街");
  EXPECT_EQ(_field->CaretPosition(), 2);
}

// Three ways to leave while letters are still being composed: a tap elsewhere, Tab and hiding the
// field. They must become part of the text, with one change told before the end.
TEST_F(InputFieldTest, WhatIsStillComposedCountsWhenTheUserGoesOn) {
  const std::function<void()> ways[] = {
      [this] { Tap({5, 5}); },
      [this] { Press(Key::Tab); },
      [this] { _field->SetActive(false); },
  };
  CreateWidget<InputField>("Next", _canvas);
  for (const std::function<void()>& leave : ways) {
    _field->SetActive(true);
    _field->SetText("みお");
    _field->Activate();
    Input::Current().FeedComposition("かな");
    Step();
    // Compared after leaving: a different number shows that the keyboard no longer serves the same
    // edit.
    const int typed = ScreenKeyboard::Current().Field();
    _log.clear();
    leave();
    EXPECT_EQ(_field->GetText(), "みおかな");
    // The number of the reason is taken from the log itself, so it may differ between the three
    // ways and is not checked here.
    EXPECT_EQ(_log, (Log{"みおかな", "end みおかな " + _log[1].substr(_log[1].size() - 1), "left"}));
    EXPECT_NE(ScreenKeyboard::Current().Field(), typed) << "the input method goes on composing";
  }
}

// The emoji takes units 1 and 2, so the length is 4 and the caret goes from 4 to 3 and then to 1.
// Delete removes both units at once, as half of a pair is not a valid character.
TEST_F(InputFieldTest, KeysRespectSurrogatesAndSelection) {
  _field->SetText("a🎉b");
  _field->Activate();
  EXPECT_EQ(_field->CaretPosition(), 4);
  Press(Key::Left);
  Press(Key::Left);
  EXPECT_EQ(_field->CaretPosition(), 1);
  Press(Key::Delete);
  EXPECT_EQ(_field->GetText(), "ab");
  Press(Key::Home, true);
  EXPECT_EQ(_field->SelectedText(), "a");
  // As input methods do that are idle.
  Input::Current().FeedComposition("");
  Step();
  EXPECT_EQ(_field->SelectedText(), "a");
  Press(Key::X, false, true);
  EXPECT_EQ(_field->GetText(), "b");
  Press(Key::End);
  Press(Key::V, false, true);
  EXPECT_EQ(_field->GetText(), "ba");
}

// Ctrl with Backspace takes "later" and leaves 8 letters; Ctrl with Left then goes from 8 to 4,
// the start of "you".
TEST_F(InputFieldTest, KeysAndADoubleClickTakeWholeWords) {
  _field->SetText("see you later");
  _field->Activate();
  Press(Key::Backspace, false, true);
  EXPECT_EQ(_field->GetText(), "see you ");
  Press(Key::Left, false, true);
  EXPECT_EQ(_field->CaretPosition(), 4);
  Press(Key::Right, true, true);
  EXPECT_EQ(_field->SelectedText(), "you ");
  const auto click = [&](int place) { Tap(At(place)); };
  _field->SetCaretPosition(8);
  click(8);
  EXPECT_EQ(_field->SelectedText(), "") << "one click only puts the caret there";
  // Lets the time for a double click run out, so the next click counts as a first one.
  Step(30);
  click(1);
  click(1);
  EXPECT_EQ(_field->SelectedText(), "see");
  click(1);
  EXPECT_EQ(_field->SelectedText(), "see you ") << "the third one takes the line";
  Step(30);
  click(2);
  // Shift stays down, so the click extends the selection from the caret at 2 to 6, which is "e
  // yo".
  Input::Current().FeedKey(Key::Shift, true);
  click(6);
  EXPECT_EQ(_field->SelectedText(), "e yo");
}

TEST_F(InputFieldTest, TheMouseSelectsWhereAFingerMovesTheList) {
  auto* list = Place("List", {0, 0, 800, 300})->Add<ScrollView>();
  list->BuildParts();
  list->Horizontal = true;
  _field->Owner()->SetParent(list->Content()->Owner());
  _field->SetText("see you later");
  Step();
  const auto drag = [&](int finger, Vector2 from, Vector2 to) {
    Touch(TouchPhase::Began, from, finger);
    Touch(TouchPhase::Moved, to, finger);
    // Has to be read before the touch ends, since the drag is over after that.
    const bool moves = list->IsDragging();
    Touch(TouchPhase::Ended, to, finger);
    return moves;
  };
  EXPECT_TRUE(drag(1, At(4), At(7)));
  EXPECT_FALSE(_field->IsEditing());
  Step(60);
  EXPECT_FALSE(drag(Input::MouseFinger, At(4), At(7)));
  EXPECT_EQ(_field->SelectedText(), "you");
  Type("me");
  EXPECT_EQ(_field->GetText(), "see me later");

  // Beyond the edge it goes on to what is out of sight, also while the mouse rests there.
  _field->SetText(std::string(100, 'm'));
  Press(Key::End);
  const Rect area = RectTransform::Of(_field->Owner())->WorldRect();
  Input::Current().FeedPointer(area.Center());
  Touch(TouchPhase::Began, area.Center(), Input::MouseFinger);
  Touch(TouchPhase::Moved, {area.X - 50, area.Center().Y}, Input::MouseFinger);
  // The mouse does not move in these frames, yet the text must go on scrolling until the caret
  // reaches the start. More than 70 of the 100 letters are selected, as the press landed near the
  // end of the text that was in view.
  Step(120);
  EXPECT_GT(_field->SelectedText().size(), 70u);
  EXPECT_EQ(_field->CaretPosition(), 0);
  Touch(TouchPhase::Ended, {area.X - 50, area.Center().Y}, Input::MouseFinger);
}

// Unfocused, the long text shows its start. If taking the focus moved it to its end before the
// click was placed, the caret would land on some later letter instead of 4.
TEST_F(InputFieldTest, ThePressedLetterCountsThoughTheFieldThenShowsItsEnd) {
  _field->SetText("see you " + std::string(100, 'm'));
  Step();
  const Vector2 from = At(4), to = At(7);
  Tap(from);
  EXPECT_EQ(_field->CaretPosition(), 4);
  EXPECT_EQ(At(4), from) << "nothing moves under the mouse";
  Tap({5, 5});
  Step(60);
  Touch(TouchPhase::Began, from, Input::MouseFinger);
  Touch(TouchPhase::Moved, to, Input::MouseFinger);
  EXPECT_EQ(_field->SelectedText(), "you");
  Touch(TouchPhase::Ended, to, Input::MouseFinger);
}

// Undo works in groups. The two presses of Backspace come back together, and "go on" was typed as
// two groups, "go" and " on", since the space begins a new one. Undoing with nothing left changes
// nothing.
TEST_F(InputFieldTest, WhatWasDoneIsTakenBackAndDoneAgain) {
  _field->Activate();
  for (const char* letter : {"g", "o", " ", "o", "n"}) Type(letter);
  Press(Key::Backspace);
  Press(Key::Backspace);
  Press(Key::A, false, true);
  Type("まち");
  const auto back = [&] {
    Press(Key::Z, false, true);
    return _field->GetText();
  };
  EXPECT_EQ(back(), "go ");
  EXPECT_EQ(back(), "go on");
  EXPECT_EQ(back(), "go");
  EXPECT_EQ(back(), "");
  EXPECT_EQ(back(), "");
  Press(Key::Z, true, true);
  Press(Key::Y, false, true);
  EXPECT_EQ(_field->GetText(), "go on");
  EXPECT_EQ(_log.back(), "go on");
  // A new letter drops what could still be redone, so the next redo has no effect.
  Type("!");
  Press(Key::Y, false, true);
  EXPECT_EQ(_field->GetText(), "go on!");
}

// A line break of two characters becomes one space, and the one at the end leaves nothing behind.
TEST_F(InputFieldTest, PastedLinesStayApartInASingleOne) {
  Input::Current().SetClipboard("one\r\ntwo\r\n");
  _field->Activate();
  Press(Key::V, false, true);
  EXPECT_EQ(_field->GetText(), "one two");
}

// As after a click on a picture that is made of several.
TEST_F(InputFieldTest, TheCaretNeverStandsWithinACharacter) {
  // Position 2 is first the middle of the emoji, then the place between "e" and its accent. Both
  // times the caret must move to the end of the character, so that Backspace takes it whole and
  // spares the "a".
  _field->SetText("a👩e\u0301");
  _field->Activate();
  for (const char* left : {"ae\u0301", "a"}) {
    _field->SetCaretPosition(2);
    Press(Key::Backspace);
    EXPECT_EQ(_field->GetText(), left);
  }
}

TEST_F(InputFieldTest, ContentAndLimitsHoldWhileTyping) {
  struct Case {
    ContentType Content;
    int Limit;
    const char* Typed;
    const char* Expected;
  };
  // A limit of 0 is none. A minus counts only in front and a point only once. The limit counts
  // what passed the filter, in UTF-16 units: "ab" and the emoji would make 4, so with a limit of 3
  // the emoji is left out whole.
  const Case cases[] = {
      {ContentType::IntegerNumber, 0, "-1a2-3", "-123"},
      {ContentType::DecimalNumber, 0, "1.2.3", "1.23"},
      {ContentType::Alphanumeric, 4, "a-b c1234", "abc1"},
      {ContentType::Standard, 3, "ab🎉", "ab"},
      {ContentType::Standard, 0, "a\nb\u202Ec\u0085", "abc"},
  };
  _field->Activate();
  for (const Case& each : cases) {
    _field->SetText("");
    _field->Content = each.Content;
    _field->CharacterLimit = each.Limit;
    Type(each.Typed);
    EXPECT_EQ(_field->GetText(), each.Expected);
  }
}

// Hiding the field within its own end event would end the edit again if it still counted as
// editing. The log has two blanks in a row because the text is empty.
TEST_F(InputFieldTest, DoneKeyEndsOnceEvenIfTheFieldIsHiddenInside) {
  _field->OnEndEdit.AddListener([this](const std::string&, EndEditReason) {
    _field->SetActive(false);
    _field->SetActive(true);
  });
  _field->Activate();
  _log.clear();
  Press(Key::Enter);
  Step(3);
  EXPECT_EQ(_log, (Log{"end  2", "left"}));
  EXPECT_EQ(EventSystem::Current().Selected(), nullptr);
}

TEST_F(InputFieldTest, SeveralLinesWrapAndTakeTheEnterKey) {
  _field->SetLines(LineType::MultiNewline);
  _field->SetText("はじめまして！歌うことと海辺の散歩が好きです。見かけたら声をかけてください。");
  const auto lines = [this] { return _field->TextComponent()->Layout().Lines().size(); };
  const std::size_t wrapped = lines();
  EXPECT_GT(wrapped, 1u);
  _field->Activate();
  Press(Key::Enter);
  EXPECT_EQ(lines(), wrapped + 1);
  Type("海辺");
  Press(Key::Home);
  // A second press stays at the start of the same line and does not climb to the one above. That
  // line holds two letters of one unit each, hence the length less 2.
  Press(Key::Home);
  EXPECT_EQ(_field->CaretPosition(), Utf8::Utf16Length(_field->GetText()) - 2);
  Press(Key::Home, false, true);
  EXPECT_EQ(_field->CaretPosition(), 0);
}

TEST_F(InputFieldTest, ALongPasteFillsTheLinesThatThereAre) {
  _field->SetLines(LineType::MultiNewline);
  _field->LineLimit = 3;
  _field->Activate();
  Input::Current().SetClipboard("one\ntwo\nthree\nfour");
  Press(Key::V, false, true);
  EXPECT_EQ(_field->GetText(), "one\ntwo\nthree");
  Press(Key::A, false, true);
  // Three lines have two breaks between them, so the third break is refused, and so is the one
  // typed after it.
  Type("\n\n\n");
  Type("\n");
  EXPECT_EQ(_field->GetText(), "\n\n");
}

TEST_F(InputFieldTest, ALongTextFillsTheWindowAndMovesOnlyForTheCaret) {
  RectTransform& text = *_field->TextComponent()->Rect();
  // Where the caret stands in the window: its place in the text plus the shift of the text, which
  // is negative once the text has scrolled left.
  const auto caretInWindow = [&] {
    return _field->TextComponent()->Layout().CaretAt(_field->CaretPosition()).X +
           text.AnchoredPosition().X;
  };
  _field->Activate();
  Type(std::string(100, 'm').c_str());
  EXPECT_NEAR(caretInWindow(), text.Width(), 5);
  const float shift = text.AnchoredPosition().X;
  Press(Key::Left);
  // The caret is still in view after one step to the left, so the text may not move at all.
  EXPECT_EQ(text.AnchoredPosition().X, shift);
  Press(Key::End);
  Press(Key::Backspace);
  // The text is now a letter shorter and must slide right to fill the window again, with no gap at
  // its end.
  EXPECT_NEAR(caretInWindow(), text.Width(), 5);
  Press(Key::Home);
  EXPECT_NEAR(caretInWindow(), 0, 1);
}

// Setting the same text again tells nobody, and neither does the call that says so in its name, so
// one entry is left.
TEST_F(InputFieldTest, SettingFromCodeTellsOnlyOfChanges) {
  _field->SetText("x");
  _field->SetText("x");
  _field->SetTextWithoutNotify("y");
  EXPECT_EQ(_log, Log{"x"});
}

}  // namespace
}  // namespace Zorvan
