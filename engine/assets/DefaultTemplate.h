#pragma once

#include <string_view>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/assets/Template.h"

namespace Zorvan {

class RectTransform;
class Text;

// Makes the container among the elements, if there is one, and gives back where the other parts go.
SceneObject* AddContainer(const std::vector<ElementBase*>& elements, SceneObject* root);

// Lays out declared parts where nobody has authored a template: a dialog as a card with title, text
// and a row of buttons, a screen with header, content and back button, a row, or a plain column.
class DefaultTemplate {
 public:
  DefaultTemplate(SceneObject* root, const std::vector<ElementBase*>& elements)
      : _root(root), _elements(elements) {}

  void Build();

 private:
  void BuildDialog(SceneObject* around);
  void BuildScreen();
  void BuildRow();
  void BuildPanel();

  SceneObject* Stack(std::string_view name, SceneObject* parent, bool isRow);
  // Makes an element's objects at the place that suits it.
  void Place(ElementBase& element);
  SceneObject* PlaceOf(const ElementBase& element, const Component* component) const;
  void Dress(const ElementBase& element, SceneObject* object, Component* component);

  SceneObject* _root;
  const std::vector<ElementBase*>& _elements;
  TemplateForm _form = TemplateForm::Panel;
  SceneObject* _header = nullptr;
  SceneObject* _corner = nullptr;
  SceneObject* _content = nullptr;
  SceneObject* _actions = nullptr;
  bool _hasTitle = false;
  bool _hasPrimary = false;
};

}  // namespace Zorvan
