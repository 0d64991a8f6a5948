/*
 * Copies the fields of a property set into a session's map and back. Both directions walk the same
 * list of names and pointers, so a field listed in OwnFields is written and read alike.
 */
#include "app/realtime/session/SessionPropExtension.h"

namespace Zorvan {

namespace {

std::vector<SessionProperties::Field> FieldsOf(SessionProperties& properties) {
  std::vector<SessionProperties::Field> fields = properties.OwnFields();
  fields.emplace_back("MasterId", &properties.MasterId);
  return fields;
}

}  // namespace

SessionPropertyMap SessionPropExtension::ToDictionary(SessionProperties& properties) {
  SessionPropertyMap map;
  for (const auto& [name, place] : FieldsOf(properties)) {
    map[name] = std::visit([](const auto* value) { return ConvertToSessionProp(*value); }, place);
  }
  return map;
}

void SessionPropExtension::Fill(SessionProperties& properties, const SessionPropertyMap& map) {
  for (const auto& [name, place] : FieldsOf(properties)) {
    const auto found = map.find(name);
    if (found == map.end()) continue;
    // A value of another kind leaves the field alone: a number field keeps its content when the
    // map holds a text.
    std::visit(
        [&]<class T>(T* value) {
          *value = ConvertFromSessionProp<T>(found->second).value_or(*value);
        },
        place);
  }
}

}  // namespace Zorvan
