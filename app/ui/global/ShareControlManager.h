#pragma once

#include <optional>
#include <vector>

#include "app/core/scene/GlobalUISetting.h"
#include "app/ui/global/GlobalControlBase.h"
#include "app/ui/lists/GridLayoutGroupExtend.h"
#include "engine/assets/Element.h"
#include "engine/assets/Template.h"

namespace Zorvan {

enum class ControlPlace {
  Corner,  // top right
  Left,    // a column from the top
  Right,   // a column above the bottom row
  Bottom,  // a row under the right thumb; it joins the right buttons in landscape
  Free     // wherever its own template says, within the safe area
};

// The shared controls: which of them a scene shows, and where they lie.
class ShareControlManager : public Component {
 public:
  struct ControlItem {
    ControlType Type;
    ControlPlace Place;
    Ref<GlobalControlBase> Control;
    // Whether the scene wants it; none until it was asked.
    std::optional<bool> IsWanted = {};
  };

  // Those of one place lie in the order of their types.
  template <class T>
  T* Add(ControlType type, ControlPlace place) {
    const std::string name = Template::ShortNameOf<T>();
    T* control = Template::Instantiate<T>(TemplateKey(name, T::DefaultTemplateKey), RootOf(place));
    control->Owner()->SetName(name);
    Insert({type, place, control});
    return control;
  }

  template <class T>
  std::vector<T*> GetControls() const {
    std::vector<T*> controls;
    for (const ControlItem& item : _items) {
      if (T* control = dynamic_cast<T*>(item.Control.Get())) controls.push_back(control);
    }
    return controls;
  }
  template <class T>
  T* GetControl() const {
    const std::vector<T*> controls = GetControls<T>();
    return controls.empty() ? nullptr : controls.front();
  }

  // The set of a scene that has just begun.
  void Begin(SceneMainBase* sceneBase, ControlType controlType);
  // Another set. What is in both stays as it is, also hidden.
  void Apply(SceneMainBase* sceneBase, ControlType controlType);
  ControlType CurrentControlType() const { return _currentControlType; }
  bool DisplayControlType(SceneMainBase* sceneBase, const std::vector<ControlType>& types);
  void RestoreDisplayControlType(SceneMainBase* sceneBase);
  void SetCurrentArea(const std::string& name, std::int32_t id);
  void SetMenuButtonInteract(bool isInteractable);
  bool IsOpenEmoteUI() const;

  void ScreenRotated();
  void ScreenPortrait();
  void ScreenLandscape();

  int TopValuePortrait = 0;
  int TopValueLandscape = 0;
  GridLayoutGroup* LeftButtonsGridLayout() const { return _leftButtonsGridLayout; }
  void SetLeftButtonLayoutShowState(bool isShown) { _leftButtonsGridLayout->SetActive(isShown); }
  void SetLeftControlTop(int topValue);
  void UpdateLeftButtonLayout();

  // Two empty cells among the left buttons, where the game has its own.
  void AddHalloween2023AdjustObject();
  void SetHalloween2023AdjustObjectSiblingIndex();
  void RemoveHalloween2023AdjustObject();

 private:
  static std::string TemplateKey(const std::string& name, const char* defaultKey);
  SceneObject* RootOf(ControlPlace place) const;
  void Insert(ControlItem item);
  void StepAside(SceneMainBase* sceneBase, const ControlItem& item);
  void MoveBottomButtonsTo(SceneObject* parent);

  std::vector<ControlItem> _items;
  ControlType _currentControlType = ControlType::None;
  // Those that showed before DisplayControlType, and the types that show until it is undone.
  std::vector<Ref<GlobalControlBase>> _tempControlDisplayList;
  std::vector<ControlType> _typesInFront;
  std::vector<Ref<SceneObject>> _leftButtonPosAdjustObjectList;

  ELEMENT(SceneObject, _free);
  ELEMENT(SceneObject, _corner);
  ELEMENT(GridLayoutGroup, _leftButtonsGridLayout);
  ELEMENT(GridLayoutGroupExtend, _rightButtonsGridLayout);
  ELEMENT(SceneObject, _down);
};

}  // namespace Zorvan
