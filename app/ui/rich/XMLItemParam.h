#pragma once

#include <array>
#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/graphics/Color.h"

namespace Zorvan {

enum class XMLAlign { Left, Right, Center };

// What a tap opens: a page in the browser, or a scene of the app.
struct XMLLink {
  std::string Url;
  std::string SceneName;
  // Kept with the scene's name; no scene is given it.
  std::string SceneParam;

  bool operator==(const XMLLink&) const = default;
};

// A run within a paragraph, by its UTF-16 units in the row's text, tags included.
struct Attribute {
  enum class LinkType { None, Website, Scene };

  int StartIndex = 0;
  int Length = 0;
  std::string Text;
  XMLLink Link;

  // A web address wins over a scene.
  LinkType Type() const {
    if (!Link.Url.empty()) return LinkType::Website;
    return Link.SceneName.empty() ? LinkType::None : LinkType::Scene;
  }
  bool operator==(const Attribute&) const = default;
};

struct XMLItemBaseParam {
  XMLAlign Align = XMLAlign::Left;
  // For a tap on the whole row.
  XMLLink Link;

  bool operator==(const XMLItemBaseParam&) const = default;
};

struct XMLTextItemParam : XMLItemBaseParam {
  std::string Text;
  int FontSize = 0;
  Color BgColor = Color::Clear();
  // A picture behind the text.
  std::string SpriteName;
  struct Insets {
    float Top = 0, Left = 0, Bottom = 0, Right = 0;
    bool operator==(const Insets&) const = default;
  } Padding;
  std::vector<Attribute> Attributes;

  bool operator==(const XMLTextItemParam&) const = default;
};

struct XMLImageItemParam : XMLItemBaseParam {
  std::string ImageUrl;
  // As wished; the image keeps its proportions.
  std::optional<float> Width;
  std::optional<float> Height;

  bool operator==(const XMLImageItemParam&) const = default;
};

struct XMLLinkItemParam : XMLItemBaseParam {
  std::vector<XMLTextItemParam> ParamList;

  bool operator==(const XMLLinkItemParam&) const = default;
};

// One row of a rich text.
using XMLItemParam = std::variant<XMLTextItemParam, XMLImageItemParam, XMLLinkItemParam>;

}  // namespace Zorvan
