#include "engine/assets/TemplateBuilder.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/Template.h"
#include "engine/graphics/Icons.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ProgressFill.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/ScrollFit.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Switch.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/WayOut.h"

namespace Zorvan {

namespace {

// What scrolls gives way where the screen is low.
constexpr float LowestScroll = 240;

float Number(const TemplateNode& node, std::string_view text) {
  float value;
  if (!ReadTuned(text, value)) throw node.Error("\"" + std::string(text) + "\" is no number");
  return value;
}

// "8" or "8,16" or "1,2,3,4".
std::vector<float> Numbers(const TemplateNode& node, std::string_view text) {
  std::vector<float> values;
  while (true) {
    const std::size_t comma = text.find(',');
    values.push_back(Number(node, text.substr(0, comma)));
    if (comma == std::string_view::npos) return values;
    text = text.substr(comma + 1);
  }
}

Vector2 Pair(const TemplateNode& node, std::string_view text) {
  const std::vector<float> values = Numbers(node, text);
  return {values[0], values.size() > 1 ? values[1] : values[0]};
}

Padding PaddingOf(const TemplateNode& node, std::string_view text) {
  const std::vector<float> v = Numbers(node, text);
  if (v.size() == 4) return {v[0], v[1], v[2], v[3]};
  return v.size() == 2 ? Padding(v[0], v[1]) : Padding(v[0]);
}

Color ColorOf(const TemplateNode& node, const std::string& text) {
  const Theme& theme = Theme::Current();
  const std::map<std::string, Color> named = {{"accent", theme.Accent},
                                              {"accent-bright", theme.AccentBright},
                                              {"accent-pale", theme.AccentPale},
                                              {"background", theme.Background},
                                              {"surface", theme.Surface},
                                              {"line", theme.Line},
                                              {"ink", theme.Ink},
                                              {"ink-soft", theme.InkSoft},
                                              {"danger", theme.Danger},
                                              {"success", theme.Success},
                                              {"shade", theme.Shade},
                                              {"clear", Color::Clear()},
                                              {"white", Color::White()}};
  const auto found = named.find(text);
  if (found != named.end()) return found->second;
  if (text.starts_with('#')) {
    if (const auto color = Color::Parse(text)) return *color;
  }
  throw node.Error("\"" + text + "\" is no colour");
}

const std::string& IconOf(const TemplateNode& node, const std::string& name) {
  if (!FindIcon(name)) throw node.Error("there is no icon \"" + name + "\"");
  return name;
}

template <class T>
T Choice(const TemplateNode& node, const std::string& text,
         const std::map<std::string, T>& choices) {
  const auto found = choices.find(text);
  if (found == choices.end()) throw node.Error("\"" + text + "\" is no choice here");
  return found->second;
}

const std::map<std::string, Vector2> Places = {
    {"center", {0.5f, 0.5f}}, {"top", {0.5f, 1}},      {"bottom", {0.5f, 0}},
    {"left", {0, 0.5f}},      {"right", {1, 0.5f}},    {"top-left", {0, 1}},
    {"top-right", {1, 1}},    {"bottom-left", {0, 0}}, {"bottom-right", {1, 0}}};

const std::map<std::string, ChildAlignment> Alignments = {
    {"center", ChildAlignment::MiddleCenter},    {"top", ChildAlignment::UpperCenter},
    {"bottom", ChildAlignment::LowerCenter},     {"left", ChildAlignment::MiddleLeft},
    {"right", ChildAlignment::MiddleRight},      {"top-left", ChildAlignment::UpperLeft},
    {"top-right", ChildAlignment::UpperRight},   {"bottom-left", ChildAlignment::LowerLeft},
    {"bottom-right", ChildAlignment::LowerRight}};

// What ApplyPlace and AddKind read.
const std::set<std::string_view> PlaceKeys = {"at",   "offset", "margin", "width", "height",
                                              "flex", "fit",    "layout", "least"};
const std::set<std::string_view> LayoutKeys = {"padding", "align", "spacing",
                                               "expand",  "cell",  "columns"};

}  // namespace

Component* AddElement(const ElementBase& element, SceneObject* object) {
  Component* component = element.AddTo(*object);
  if (auto* widget = dynamic_cast<Widget*>(component)) widget->BuildParts();
  if (component && !component->Elements().empty()) Template::Build(element.Name(), object);
  return component;
}

std::string LabelFromName(std::string_view name) {
  constexpr std::array<std::string_view, 9> kinds = {"Button", "Text",   "Image", "Toggle", "Label",
                                                     "Field",  "Slider", "Icon",  "Input"};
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
    } else if (child.Kind == "root") {
      ApplyPlace(child, parent);
      Build(child, AddKind(child, parent));
      ApplyLook(child, parent);
    } else {
      SceneObject* object = CreateUi(child.Name.empty() ? child.Kind : child.Name, parent);
      Build(child, AddKind(child, object));
      ApplyPlace(child, object);
      ApplyLook(child, object);
    }
  }
}

// Gives back the object below which the node's children go.
SceneObject* TemplateBuilder::AddKind(const TemplateNode& node, SceneObject* object) {
  const auto layOut = [&](LayoutGroup* group) {
    if (const auto* padding = node.Find("padding")) group->Padding = PaddingOf(node, *padding);
    if (const auto* align = node.Find("align")) group->Alignment = Choice(node, *align, Alignments);
  };
  const auto stack = [&](StackLayoutGroup* group) {
    layOut(group);
    group->Spacing = Theme::Current().Space;
    if (const auto* spacing = node.Find("spacing")) group->Spacing = Number(node, *spacing);
  };

  const std::string& kind = node.Kind;
  const std::string* layout = node.Find("layout");
  const std::string arranged = layout ? *layout : kind == "card" ? "column" : kind;
  if (arranged == "column") {
    stack(object->Add<VerticalLayoutGroup>());
  } else if (arranged == "row") {
    auto* row = object->Add<HorizontalLayoutGroup>();
    row->Alignment = ChildAlignment::MiddleCenter;
    stack(row);
    if (const auto* expand = node.Find("expand")) row->ExpandWidth = *expand == "true";
  } else if (arranged == "grid") {
    auto* grid = object->Add<GridLayoutGroup>();
    layOut(grid);
    if (const auto* cell = node.Find("cell")) grid->CellSize = Pair(node, *cell);
    if (const auto* spacing = node.Find("spacing")) grid->Spacing = Pair(node, *spacing);
    if (const auto* columns = node.Find("columns")) {
      grid->Constraint = GridConstraint::FixedColumnCount;
      grid->ConstraintCount = static_cast<int>(Number(node, *columns));
    }
  }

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
             kind != "root" && kind != "spacer") {
    throw node.Error("unknown kind \"" + kind + "\"");
  }
  return object;
}

void TemplateBuilder::ApplyPlace(const TemplateNode& node, SceneObject* object) {
  auto* rect = RectTransform::Of(object);
  const auto element = [&] { return object->GetOrAdd<LayoutElement>(); };
  const bool scrolls = object->Get<ScrollView>();
  if (node.Kind == "spacer") element()->FlexibleWidth = element()->FlexibleHeight = 1;
  if (const auto* place = node.Find("at")) {
    const Vector2 offset = node.Find("offset") ? Pair(node, *node.Find("offset")) : Vector2{};
    if (*place == "fill") {
      const Padding margin =
          node.Find("margin") ? PaddingOf(node, *node.Find("margin")) : Padding(0);
      rect->Stretch(margin.Left, margin.Top, margin.Right, margin.Bottom);
    } else {
      rect->Pin(Choice(node, *place, Places), offset, rect->Size());
    }
    element()->IgnoreLayout = true;
  }
  for (const auto& [key, value] : node.Values) {
    if (key == "width") {
      rect->SetSize(Axis::Horizontal, Number(node, value));
      element()->PreferredWidth = element()->MinWidth = Number(node, value);
    } else if (key == "height") {
      rect->SetSize(Axis::Vertical, Number(node, value));
      element()->PreferredHeight = element()->MinHeight = Number(node, value);
      if (scrolls) element()->MinHeight = std::min(element()->MinHeight, LowestScroll);
    } else if (key == "least") {
      const std::vector<float> least = Numbers(node, value);
      element()->MinWidth = least[0];
      if (least.size() > 1) element()->MinHeight = least[1];
    } else if (key == "flex") {
      element()->FlexibleWidth = element()->FlexibleHeight = Number(node, value);
      if (scrolls && element()->MinHeight < 0) element()->MinHeight = LowestScroll;
    } else if (key == "fit") {
      auto* fitter = object->GetOrAdd<ContentSizeFitter>();
      if (value != "height") fitter->Horizontal = SizeFit::Preferred;
      if (value != "width") fitter->Vertical = SizeFit::Preferred;
      if (node.Kind == "card") fitter->MarginInParent = Theme::Current().SpaceLarge;
    }
  }
}

void TemplateBuilder::ApplyLook(const TemplateNode& node, SceneObject* object) {
  auto* text = object->Get<Text>();
  auto* image = object->Get<Image>();
  auto* button = object->Get<Button>();
  if (text && !node.Find("text")) text->SetText("");
  if (!text && !image && node.Find("color")) image = object->Add<Image>();
  for (const auto& [key, value] : node.Values) {
    if (key == "active") {
      object->SetActive(value == "true");
    } else if (key == "alpha") {
      object->GetOrAdd<CanvasGroup>()->Alpha = Number(node, value);
    } else if (key == "mask") {
      object->GetOrAdd<RectMask>();
    } else if (key == "touch") {
      if (auto* graphic = object->Get<Graphic>()) graphic->RaycastTarget = value == "true";
    } else if (auto* toggle = object->Get<Toggle>(); toggle && key == "label") {
      toggle->SetLabel(value);
    } else if (text && key == "text") {
      text->SetText(value);
    } else if (text && key == "role") {
      Theme::Style(text, Choice<TextRole>(node, value,
                                          {{"title", TextRole::Title},
                                           {"heading", TextRole::Heading},
                                           {"body", TextRole::Body},
                                           {"label", TextRole::Label},
                                           {"caption", TextRole::Caption}}));
    } else if (text && key == "align") {
      text->SetAlignment(Choice<HorizontalAlignment>(node, value,
                                                     {{"left", HorizontalAlignment::Left},
                                                      {"center", HorizontalAlignment::Center},
                                                      {"right", HorizontalAlignment::Right}}));
    } else if (text && key == "size") {
      text->SetFontSize(Number(node, value));
    } else if (text && key == "shrink") {
      TextStyle style = text->Style();
      style.AutoSize = value == "true";
      style.MinSize = style.Size * 0.6f;
      text->SetStyle(std::move(style));
    } else if (text && key == "color") {
      text->SetColor(ColorOf(node, value));
    } else if (button && key == "style") {
      Theme::Style(button, Choice<ButtonStyle>(node, value,
                                               {{"primary", ButtonStyle::Primary},
                                                {"secondary", ButtonStyle::Secondary},
                                                {"quiet", ButtonStyle::Quiet},
                                                {"danger", ButtonStyle::Danger},
                                                {"icon", ButtonStyle::Icon}}));
    } else if (button && key == "back") {
      if (value == "true") object->GetOrAdd<WayOut>();
    } else if (button && key == "label") {
      button->SetLabel(value);
    } else if (button && key == "icon") {
      button->SetIcon(IconOf(node, value));
    } else if (key == "icon" && image) {
      image->SetIcon(IconOf(node, value));
    } else if (key == "color") {
      image->SetColor(ColorOf(node, value));
    } else if (key == "corner" && object->Get<RawImage>()) {
      object->Get<RawImage>()->SetCorners(Number(node, value));
    } else if (image && key == "corner") {
      const std::vector<float> radii = Numbers(node, value);
      image->SetCorners(radii.size() == 4 ? Corners(radii[0], radii[1], radii[2], radii[3])
                                          : Corners(radii[0]));
    } else if (image && key == "border") {
      const std::size_t comma = value.find(',');
      image->SetBorder(ColorOf(node, value.substr(0, comma)),
                       Number(node, value.substr(comma + 1)));
    } else if (image && key == "shadow") {
      const float blur = Number(node, value);
      image->SetShadow({Theme::Current().Shadow, blur, {0, -blur / 3}});
    } else if (image && key == "gradient") {
      image->SetGradient(ColorOf(node, value));
    } else if (image && key == "sprite") {
      image->SetSprite(AssetLoader::Current().LoadPart<Sprite>(value));
    } else if (!PlaceKeys.contains(key) &&
               !(LayoutKeys.contains(key) && object->Get<LayoutGroup>())) {
      throw node.Error("\"" + key + "\" says nothing about a " + node.Kind);
    }
  }
}

void TemplateBuilder::SetValues(const TemplateNode& node) {
  for (const auto& [key, value] : node.Values) {
    bool taken = false;
    for (ElementBase* element : _elements) {
      if (element->Name() == key) taken = element->SetValue(value);
    }
    if (!taken) throw node.Error("\"" + key + "\" can't be set to \"" + value + "\"");
  }
}

}  // namespace Zorvan
