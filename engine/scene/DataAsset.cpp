#include "engine/scene/DataAsset.h"

namespace Zorvan {

void ReadDataAsset(void* target, const FieldTable& fields, std::string_view text,
                   const std::string& key) {
  try {
    TemplateNode lines = TemplateNode::Parse(text);
    lines.Kind = "this asset";
    fields.Read(target, lines, nullptr);
  } catch (const TemplateError& error) {
    throw TemplateError("\"" + key + "\", " + error.what());
  }
}

}  // namespace Zorvan
