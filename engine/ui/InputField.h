#pragma once

#include <string>

#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Text;
struct TypingEvent;

enum class ContentType {
  Standard, Autocorrected, IntegerNumber, DecimalNumber, Alphanumeric, Name, EmailAddress,
  Password, Pin
};

enum class LineType {
  Single,
  MultiSubmit,  // wraps; the enter key ends editing
  MultiNewline
};

enum class BeginEditReason { UserSelect, ProgrammaticSelect };
enum class EndEditReason { UserDeselect, ProgrammaticDeselect, KeyboardDone, KeyboardCancel };

// An editable text. Positions and limits count UTF-16 units.
class InputField : public Selectable,
                   public IPointerClickHandler,
                   public IDragHandler,
                   public ISelectHandler,
                   public IDeselectHandler {
 public:
  UiEvent<const std::string&> OnValueChanged;
  UiEvent<BeginEditReason> OnBeginEdit;
  UiEvent<const std::string&, EndEditReason> OnEndEdit;
  UiEvent<const std::string&> OnSubmit;
  // The field has, or no longer has, the app-wide selection.
  UiEvent<bool> OnSelectionChanged;

  ContentType Content = ContentType::Standard;
  LineType Lines = LineType::Single;
  int CharacterLimit = 0;  // 0 = none
  int LineLimit = 0;
  bool IsReadOnly = false;

  const std::string& GetText() const { return _text; }
  // Cut to the limits; an equal text tells nobody.
  void SetText(std::string text) { Set(std::move(text), true); }
  void SetTextWithoutNotify(std::string text) { Set(std::move(text), false); }

  // Begins editing and asks for the keyboard.
  void Activate(BeginEditReason reason = BeginEditReason::ProgrammaticSelect);
  void Deactivate(EndEditReason reason = EndEditReason::ProgrammaticDeselect);
  bool IsEditing() const { return _isEditing; }

  int CaretPosition() const { return _caret; }
  // Without selection.
  void SetCaretPosition(int position) { SetSelection(position, position); }
  // The caret stands at `end`.
  void SetSelection(int start, int end);
  std::string SelectedText() const;

  Text* TextComponent() const { return _textComponent; }
  Text* Placeholder() const { return _placeholder; }
  void SetTextComponent(Text* text);
  void SetPlaceholder(Text* text);
  void SetPlaceholderText(std::string text);

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;
  void BuildParts() override;

 protected:
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  class Caret;

  void Set(std::string text, bool notify);
  void Type(const TypingEvent& event);
  void PressKey(const TypingEvent& event);
  void Insert(std::string_view text);
  void Replace(int start, int end, std::string_view text);
  void MoveCaret(int position, bool keepAnchor);
  int LineStep(int lines);
  int Length() const;
  // What of the text the content type and the limits let through.
  std::string Filter(std::string_view text, std::string_view around) const;
  std::string ShownText() const;
  void Show();
  void KeepCaretInView();
  int PositionAt(Vector2 screenPoint);

  std::string _text;
  std::string _composition;
  int _anchor = 0;
  int _caret = 0;
  bool _isEditing = false;
  bool _isEnding = false;
  double _caretTime = 0;
  std::string _textAtBegin;
  Ref<Text> _textComponent;
  Ref<Text> _placeholder;
  Ref<Caret> _caretGraphic;
};

}  // namespace Zorvan
