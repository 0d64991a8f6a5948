/*
 * Turns a parsed template into scene objects. Build walks the node tree depth first: for a line it
 * makes an object, lets AddKind put the components on it, goes on below the object that AddKind
 * hands back, and gives the attributes last. Lines of kind "set" make no object and pass their
 * values to elements instead. A "part" is looked up by name among the builder's elements, and
 * AddElement calls on Template where the new component has elements of its own, so templates nest.
 */
#include "engine/assets/TemplateBuilder.h"

#include <array>

#include "engine/assets/Template.h"
#include "engine/assets/TemplateAttributes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ProgressFill.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollFit.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Switch.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

namespace {

// Its attributes say the rest.
void AddLayout(const TemplateNode& node, SceneObject* object) {
  const std::string* layout = node.Find("layout");
  // The attribute wins over the kind: an "image" with layout=row gets a row, and a "card" without
  // the attribute is a column. A word that is none of the three below adds no group, which is how
  // kinds like "text" pass through.
  const std::string arranged = layout ? *layout : node.Kind == "card" ? "column" : node.Kind;
  if (arranged == "column") {
    object->Add<VerticalLayoutGroup>()->Spacing = Theme::Current().Space;
  } else if (arranged == "row") {
    auto* row = object->Add<HorizontalLayoutGroup>();
    row->Alignment = ChildAlignment::MiddleCenter;
    row->Spacing = Theme::Current().Space;
  } else if (arranged == "grid") {
    object->Add<GridLayoutGroup>();
  }
}

}  // namespace

Component* AddElement(const ElementBase& element, SceneObject* object) {
  Component* component = element.AddTo(*object);
  if (auto* widget = dynamic_cast<Widget*>(component)) widget->BuildParts();
  // The nested template goes by the element's name. A null component fails this test as well as
  // the cast above, and is handed back as it is.
  if (component && !component->Elements().empty()) Template::Build(element.Name(), object);
  return component;
}

std::string LabelFromName(std::string_view name) {
  constexpr std::array<std::string_view, 9> kinds = {"Button", "Text",   "Image", "Toggle", "Label",
                                                     "Field",  "Slider", "Icon",  "Input"};
  // One pass in the order of the list, so an earlier kind isn't tried again: "playTextButton"
  // loses both endings and gives "Play", while "playButtonText" loses only "Text" and gives "Play
  // button". A name that is nothing but a kind, such as "Button", is kept.
  for (const std::string_view kind : kinds) {
    if (name.size() > kind.size() && name.ends_with(kind)) name.remove_suffix(kind.size());
  }
  if (name == "ok") return "OK";
  std::string label;
  for (const char c : name) {
    if (label.empty()) {
      label += static_cast<char>(std::toupper(c));
    } else if (std::isupper(static_cast<unsigned char>(c))) {
      label += ' ';
      label += static_cast<char>(std::tolower(c));
    } else {
      label += c;
    }
  }
  return label;
}

void TemplateBuilder::Build(const TemplateNode& node, SceneObject* parent) {
  for (const TemplateNode& child : node.Children) {
    if (child.Kind == "set") {
      SetValues(child);
    } else {
      const bool isRoot = child.Kind == "root";
      SceneObject* object =
          isRoot ? parent : CreateUi(child.Name.empty() ? child.Kind : child.Name, parent);
      // The children may go elsewhere than the attributes: in a scroll view they lie in its
      // content, while the attributes are given to the view itself.
      Build(child, AddKind(child, object));
      TemplateAttributes::Give(child, object);
    }
  }
}

// Gives back the object below which the node's children go.
SceneObject* TemplateBuilder::AddKind(const TemplateNode& node, SceneObject* object) {
  const std::string& kind = node.Kind;
  AddLayout(node, object);
  if (kind == "card") {
    Theme::StyleCard(object->Add<Image>());
  } else if (kind == "image" || kind == "icon") {
    object->Add<Image>();
  } else if (kind == "picture") {
    object->Add<RawImage>();
  } else if (kind == "text") {
    object->Add<Text>();
  } else if (kind == "button") {
    object->Add<Button>()->BuildParts();
  } else if (kind == "toggle") {
    object->Add<Toggle>()->BuildParts();
  } else if (kind == "switch") {
    object->Add<Switch>()->BuildParts();
  } else if (kind == "slider") {
    object->Add<Slider>()->BuildParts();
  } else if (kind == "input") {
    object->Add<InputField>()->BuildParts();
  } else if (kind == "dropdown") {
    object->Add<Dropdown>()->BuildParts();
  } else if (kind == "progress") {
    object->Add<ProgressFill>()->BuildParts();
  } else if (kind == "spacer") {
    auto* element = object->Add<LayoutElement>();
    element->FlexibleWidth = element->FlexibleHeight = 1;
  } else if (kind == "scroll") {
    auto* scroll = object->Add<ScrollView>();
    scroll->BuildParts();
    if (!node.Find("at") && !node.Find("height") && !node.Find("flex")) object->Add<ScrollFit>();
    return scroll->Content()->Owner();
  } else if (kind == "part") {
    for (const ElementBase* element : _elements) {
      if (element->Name() != node.Name) continue;
      AddElement(*element, object);
      return object;
    }
    throw node.Error("no part is declared as \"" + node.Name + "\"");
  } else if (kind != "column" && kind != "row" && kind != "grid" && kind != "panel" &&
             kind != "root") {
    throw node.Error("unknown kind \"" + kind + "\"");
  }
  return object;
}

void TemplateBuilder::SetValues(const TemplateNode& node) {
  // A key that no element has and a value that its element refuses end in the same error. The
  // pairs before it have been set by then.
  for (const auto& [key, value] : node.Values) {
    bool taken = false;
    for (ElementBase* element : _elements) {
      if (element->Name() == key) taken = element->SetValue(value);
    }
    if (!taken) throw node.Error("\"" + key + "\" can't be set to \"" + value + "\"");
  }
}

}  // namespace Zorvan
