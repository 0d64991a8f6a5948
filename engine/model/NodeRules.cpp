/*
 * Works out from a node's name and custom properties whether it is drawn, collides, counts for
 * navigation or is a level of detail. The name is read first, so that properties can overrule it;
 * the default area comes last, as it depends on the final collider.
 */
#include "engine/model/NodeRules.h"

#include "engine/assets/AssetError.h"
#include "engine/assets/ReadTuned.h"
#include "engine/core/Layers.h"
#include "engine/model/ModelData.h"

namespace Zorvan {

namespace {

// Modelling tools write a tick box as a number.
bool ReadFlag(const std::string& text, bool& flag) {
  flag = text == "true" || text == "1";
  // Other text is refused, with the flag left false.
  return flag || text == "false" || text == "0";
}

void ReadName(std::string_view name, NodeRules& rules) {
  if (name.starts_with("COL_")) rules.Collider = NodeRules::Shape::Mesh;
  rules.IsTrigger = name.starts_with("TRG_");
  if (name.starts_with("BOX_") || rules.IsTrigger) rules.Collider = NodeRules::Shape::Box;
  if (name.starts_with("NAV_")) {
    const std::size_t end = name.find('_', 4);
    // "NAV_Water_pond" gives the area Water; "NAV_pond" has no second underscore and gives
    // Walkable.
    rules.Area = end == name.npos ? "Walkable" : name.substr(4, end - 4);
  }
  // Settled by the name alone: a collider property adds a collider to a mesh that is still drawn.
  rules.IsDrawn = rules.Collider == NodeRules::Shape::None && rules.Area.empty();
  // "Tree_LOD2" gives level 2 and the shared name "Tree_LOD".
  const std::size_t mark = name.rfind("_LOD");
  if (mark != name.npos && ReadTuned(name.substr(mark + 4), rules.Level)) {
    rules.LevelsOf = name.substr(0, mark + 4);
  }
}

// Properties that are not ours are left to whoever made them.
bool ReadProperty(const std::string& name, const std::string& text, NodeRules& rules) {
  if (name == "tag") rules.Tag = text;
  if (name == "area") rules.Area = text;
  if (name == "layer") return rules.Layer.emplace(Layers::NameToLayer(text)) >= 0;
  if (name == "active") return ReadFlag(text, rules.IsActive);
  if (name == "shadows") return ReadFlag(text, rules.HasShadow.emplace());
  if (name == "lod") return ReadTuned(text, rules.ScreenHeight);
  if (name == "farDistance") return ReadTuned(text, rules.FarDistance);
  if (name != "collider") return true;
  // Unknown text also sets Mesh here, but the false returned below makes Of throw.
  rules.Collider = text == "box" ? NodeRules::Shape::Box : NodeRules::Shape::Mesh;
  return text == "box" || text == "mesh";
}

}  // namespace

NodeRules NodeRules::Of(const ModelNode& node) {
  NodeRules rules;
  ReadName(node.Name, rules);
  for (const auto& [name, text] : node.Extras) {
    if (ReadProperty(name, text, rules)) continue;
    throw AssetError("\"" + name + "\" of node \"" + node.Name + "\" can't be \"" + text + "\"");
  }
  // Triggers stay out of navigation unless they name an area themselves.
  if (rules.Area.empty() && rules.Collider != Shape::None && !rules.IsTrigger) {
    rules.Area = "Walkable";
  }
  return rules;
}

}  // namespace Zorvan
