#pragma once

#include <string>

#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Image;
class Text;
struct TypingEvent;

enum class ContentType {
  Standard,
  Autocorrected,
  IntegerNumber,
  DecimalNumber,
  Alphanumeric,
  Name,
  EmailAddress,
  Password,
  Pin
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
                   public ISelectHandler,
                   public IDeselectHandler,
                   public ITypingHandler {
 public:
  UiEvent<const std::string&> OnValueChanged;
  UiEvent<BeginEditReason> OnBeginEdit;
  UiEvent<const std::string&, EndEditReason> OnEndEdit;
  UiEvent<const std::string&> OnSubmit;
  // The field has, or no longer has, the app-wide selection.
  UiEvent<bool> OnSelectionChanged;

  ContentType Content = ContentType::Standard;
  int CharacterLimit = 0;  // 0 = none
  int LineLimit = 0;

  // Several lines wrap and begin at the top.
  void SetLines(LineType lines);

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
  void OnSelect() override;
  void OnDeselect() override;
  void OnTyping(const std::vector<TypingEvent>& typing) override;
  void BuildParts() override;

 protected:
  void OnDisabled() override;

 private:
  class Caret;

  void Set(std::string text, bool notify);
  void Begin();
  void PressKey(const TypingEvent& event);
  void PressControlKey(const TypingEvent& event);
  // Puts the text in place of the selection, as far as content type and limits let it through.
  void Insert(std::string_view text);
  void Erase(int start, int end);
  void MoveCaret(int position, bool keepAnchor);
  int Beside(int position, int step) const;
  int OneLine(int step);
  int Length() const;
  bool Allows(char32_t character, std::string_view before) const;
  std::string Cut(std::string text) const;
  std::string ShownText() const;
  int ShownCaret() const;
  void ShowFocus();
  void Show();
  void KeepCaretInView();

  std::string _text;
  LineType _lines = LineType::Single;
  std::string _composition;
  int _anchor = 0;
  int _caret = 0;
  bool _isEditing = false;
  BeginEditReason _reason = BeginEditReason::ProgrammaticSelect;
  double _caretTime = 0;
  double _clickTime = -1;
  Vector2 _restingPlace;  // the text's, when none of it is out of view
  Ref<Text> _textComponent;
  Ref<Text> _placeholder;
  Ref<Graphic> _caretGraphic;
  Ref<Image> _ground;  // only the one of the theme
};

}  // namespace Zorvan
