#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/Element.h"
#include "engine/assets/TemplateNode.h"

namespace Zorvan {

// Makes the objects of an authored template.
class TemplateBuilder {
 public:
  explicit TemplateBuilder(const std::vector<ElementBase*>& elements) : _elements(elements) {}

  // Makes the node's children below the parent.
  void Build(const TemplateNode& node, SceneObject* parent);

 private:
  SceneObject* AddKind(const TemplateNode& node, SceneObject* object);
  void SetValues(const TemplateNode& node);

  const std::vector<ElementBase*>& _elements;
};

// Adds what an element is declared to be, with the parts of its own.
Component* AddElement(const ElementBase& element, SceneObject* object);
// "okButton" → "OK", "friendNameText" → "Friend name".
std::string LabelFromName(std::string_view name);

}  // namespace Zorvan
