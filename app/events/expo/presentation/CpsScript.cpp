/*
 * Reads the nodes of a script into lists of actions, and gives typed access to the parameters of
 * an action. A word that doesn't parse comes back as nullopt, so that the caller can choose its
 * own default.
 */
#include "app/events/expo/presentation/CpsScript.h"

#include "app/core/util/StringExtensions.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

const std::string& CpsNodeAction::Param(std::size_t index) const {
  // Static, since a reference to it is returned and has to outlive the call.
  static const std::string none;
  return index < Params.size() ? Params[index] : none;
}

std::optional<std::int32_t> CpsNodeAction::Number(std::size_t index) const {
  return StringExtensions::ParseNumber<std::int32_t>(Utf8::Trim(Param(index)));
}

std::optional<bool> CpsNodeAction::Flag(std::size_t index) const {
  std::string word(Utf8::Trim(Param(index)));
  for (char& letter : word) {
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  if (word != "true" && word != "false") return std::nullopt;
  return word == "true";
}

Fields<CpsScript> CpsScript::FieldList() {
  Fields<CpsNode> node;
  node.Field("id", &CpsNode::Id);
  for (const EnumMember& kind : InfoOf(CpsNodeActionType()).Members) {
    // The name of every member, such as "Message", becomes a keyword within a node. The type is
    // captured by value, as the loop's variable is gone when a line is read.
    node.Lines(kind.Name, [type = static_cast<CpsNodeActionType>(kind.Value)](
                              CpsNode& target, const TemplateNode& line, const ObjectFinder&) {
      if (!line.Values.empty() || !line.Children.empty())
        throw line.Error("parameters are one word, parted by semicolons");
      CpsNodeAction& action = target.NodeActions.emplace_back();
      action.Type = type;
      ReadTuned(line.Name, action.Params);
    });
  }
  return Fields<CpsScript>().Group("node", &CpsScript::Nodes, node);
}

}  // namespace Zorvan
