#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/ui/Selectable.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

class Sprite;
class Text;
enum class Key : std::uint8_t;

struct DropdownOption {
  std::string Text;
  std::shared_ptr<const Sprite> Picture;
};

// Shows one of several options and lets the user pick from a list over the screen.
class Dropdown : public Selectable, public IPointerClickHandler, public ITypingHandler {
 public:
  UiEvent<int> OnValueChanged;

  const std::vector<DropdownOption>& Options() const { return _options; }
  void AddOptions(std::vector<DropdownOption> options);
  void AddOptions(const std::vector<std::string>& texts);
  void ClearOptions();

  int Value() const { return _value; }
  void SetValue(int value) { Set(value, true); }
  void SetValueWithoutNotify(int value) { Set(value, false); }
  void RefreshShownValue();

  void Show();
  void Hide();
  bool IsShown() const { return _list.Get() != nullptr; }

  Text* Caption() const { return _caption; }
  void SetCaption(Text* caption);

  void OnPointerClick(PointerEvent& event) override;
  // In the open list: the arrow keys and the enter key choose, Escape closes it and nothing else.
  void OnTyping(const std::vector<TypingEvent>& typing) override;
  void BuildParts() override;

 protected:
  void OnEachFrame() override;
  void OnDisabled() override { Hide(); }

 private:
  struct Place {
    Rect Field, Screen;

    bool operator==(const Place&) const = default;
  };

  void Set(int value, bool notify);
  void UseKey(Key key);
  void Mark(int step);

  std::vector<DropdownOption> _options;
  int _value = 0;
  Ref<Text> _caption;
  Ref<SceneObject> _list;
  // The row that the enter key would pick.
  int _marked = 0;
  // Where the list was laid out.
  Place _shownAt;
};

}  // namespace Zorvan
