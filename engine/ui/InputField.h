#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/IMouseDragHandler.h"
#include "engine/ui/IPointerCancelHandler.h"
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
                   public IBeginDragHandler,
                   public IMouseDragHandler,
                   public IEndDragHandler,
                   public IPointerCancelHandler,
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
  // On the screen; what is being composed begins there.
  Rect CaretPlace() const;

  Text* TextComponent() const { return _textComponent; }
  Text* Placeholder() const { return _placeholder; }
  void SetTextComponent(Text* text);
  void SetPlaceholder(Text* text);
  void SetPlaceholderText(std::string text);

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerClick(PointerEvent& event) override;
  // Selects what the mouse goes over.
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override { _isSelecting = false; }
  void OnPointerCanceled(PointerEvent& event) override { _isSelecting = false; }
  void OnSelect() override;
  void OnDeselect() override;
  void OnTyping(const std::vector<TypingEvent>& typing) override;
  void BuildParts() override;

 protected:
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  class Caret;
  struct Version {
    std::string Text;
    int Caret = 0;
  };

  void Set(std::string text, bool notify);
  void Begin();
  void PressKey(const TypingEvent& event);
  void PressControlKey(const TypingEvent& event);
  // Puts the text in place of the selection, as far as content type and limits let it through.
  void Insert(std::string_view text);
  void Erase(int start, int end);
  // As much of it as the limits leave room for between these two.
  std::string Fitting(std::string_view text, const std::string& before,
                      const std::string& after) const;
  void Remember(std::string_view inserted, int start, int end);
  // Back from the one list to the other.
  void Return(std::vector<Version>& from, std::vector<Version>& to);
  void MoveCaret(int position, bool keepAnchor);
  int Beside(int position, int step) const;
  int OneLine(int step);
  int EndOfLine(int side);
  int PlaceAt(Vector2 screenPoint) const;
  // The same as the user begins to type there. None while nobody can.
  std::optional<int> BeginAt(Vector2 screenPoint);
  void SelectAround(int place);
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
  int _clickPlace = 0;
  int _clicks = 0;
  bool _isSelecting = false;
  std::vector<Version> _earlier, _later;
  // Letters that follow one another are taken back together: where the last one was, or -1.
  int _editedAt = -1;
  bool _wasErased = false;
  Vector2 _restingPlace;  // the text's, when none of it is out of view
  Ref<Text> _textComponent;
  Ref<Text> _placeholder;
  Ref<Graphic> _caretGraphic;
  Ref<Image> _ground;  // only the one of the theme
};

}  // namespace Zorvan
