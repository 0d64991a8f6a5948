#pragma once

#include <string_view>
#include <vector>

namespace Zorvan {

class SceneObject;
struct TemplateNode;

// All that a line of a template can say of its object, such as "padding=8", in one table. Each row
// gives the attribute to an object, and tells how one of an open form takes it over.
namespace TemplateAttributes {

// In the order of the table, whatever the line's is.
void Give(const TemplateNode& line, SceneObject* object);

// For a form that becomes what its other template draws: gives its part what `after` has otherwise
// than `before`, the same part as the two templates have just drawn it. The rest stays as the form
// has made it since. `parent` is what the new one lies in.
void TakeOver(SceneObject* part, const SceneObject* before, const SceneObject* after,
              const SceneObject* parent);

std::vector<std::string_view> Keys();

}  // namespace TemplateAttributes

}  // namespace Zorvan
