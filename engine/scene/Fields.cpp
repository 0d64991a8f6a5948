/*
 * Applies a parsed line to an object through a table of named entries, and copies those entries'
 * values for clones. Reading goes on after a fault, so one bad value costs only itself.
 */
#include "engine/scene/Fields.h"

#include <algorithm>
#include <optional>

namespace Zorvan {

void FieldTable::Read(void* target, const TemplateNode& line, const ObjectFinder& find,
                      const Others& others) const {
  // The first one. It keeps nothing else from being set.
  std::optional<TemplateError> fault;
  const auto remember = [&](const TemplateError& error) {
    if (!fault) fault = error;
  };
  for (const auto& [name, text] : line.Values) {
    const auto entry = std::ranges::find_if(
        Entries, [&](const Entry& one) { return one.Read && one.Name == name; });
    bool isTaken = true;
    try {
      isTaken =
          entry != Entries.end() ? entry->Read(target, text, find) : others && others(name, text);
    } catch (const LeftOut&) {
    }
    if (!isTaken) {
      remember(
          line.Error("\"" + name + "\" of " + line.Kind + " can't be set to \"" + text + "\""));
    }
  }
  for (const TemplateNode& child : line.Children) {
    const auto entry = std::ranges::find_if(
        Entries, [&](const Entry& one) { return one.ReadGroup && one.Name == child.Kind; });
    try {
      if (entry != Entries.end()) {
        entry->ReadGroup(target, child, find);
      } else if (child.Kind == "set") {
        // A "set" line below sets values of the same target. Its own fault is thrown only after
        // the rest of it is read, and is caught here.
        Read(target, child, find, others);
      } else {
        remember(child.Error("\"" + child.Kind + "\" says nothing about " + line.Kind));
      }
    } catch (const TemplateError& error) {
      remember(error);
    }
  }
  if (fault) throw *fault;
}

void FieldTable::Copy(void* target, const void* original, const CloneMap& copies) const {
  // Entries run in the order they were added, so a later one sees what earlier ones copied.
  for (const Entry& entry : Entries) {
    if (entry.Copy) entry.Copy(target, original, copies);
  }
}

}  // namespace Zorvan
