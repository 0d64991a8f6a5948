#pragma once

// Models as binary glTF 2.0. That is right-handed, so x is mirrored on the way in and out.

#include <functional>
#include <string>
#include <string_view>

#include "engine/model/ModelData.h"

namespace Zorvan {

class JsonValue;

// Both throw an AssetError that says what is wrong. Both may run on any thread.
std::string WriteGlb(const ModelData& model);
// For formats that build on glTF: `extend` may add to the finished description.
std::string WriteGlb(const ModelData& model, const std::function<void(JsonValue&)>& extend);
// Takes nothing in the file on trust, and never opens another file that it names.
ModelData ReadGlb(std::string_view file);

}  // namespace Zorvan
