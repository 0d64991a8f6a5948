/*
 * Parses an asset's text and lets the field table fill the target, putting the key before each
 * error's message.
 */
#include "engine/scene/DataAsset.h"

#include "engine/assets/AmountLimit.h"
#include "engine/core/App.h"

namespace Zorvan {

void ReadDataAsset(void* target, const FieldTable& fields, std::string_view text,
                   const std::string& key) {
  const auto read = [&](auto work) {
    try {
      work();
    } catch (const TemplateError& error) {
      throw TemplateError("\"" + key + "\", " + error.what());
    }
  };
  TemplateNode lines;
  read([&] { lines = TemplateNode::Parse(text); });
  lines.Kind = "this asset";
  const AmountLimit::Lift lift;
  try {
    // Text that can't be parsed throws to the caller, while a fault in the fields is only
    // reported.
    read([&] { fields.Read(target, lines, nullptr); });
  } catch (const TemplateError&) {
    // Of a later version's file the app takes what it knows.
    App::Current().ReportFailure(std::current_exception());
  }
}

}  // namespace Zorvan
