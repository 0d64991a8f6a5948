#pragma once

#include <memory>

#include "engine/render/Material.h"

namespace Zorvan {

struct TemplateNode;

// For data assets; the line is the one that may stand below any renderer:
//   material shader=Unlit keywords=_ADDITIVE_ON _Color=#88ccff _MainTex=@Things/Beam
std::shared_ptr<Material> MaterialFrom(const TemplateNode& line);

}  // namespace Zorvan
