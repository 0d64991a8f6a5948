#pragma once

#include "app/ui/global/GlobalUIManager.h"
#include "tour/Visitor.h"

namespace Zorvan {

// The two people whom the tour follows.
inline const VisitorProfile Mio{
    .Outfit = {2145, 2234, 2031, 2043, 2051, 2061, 3109, 3206, 3053, 3067}};
inline const VisitorProfile Riku{
    .Name = "リク", .Outfit = {2121, 2211, 2031, 2043, 2051, 2061, 3032, 3041, 3051, 3061}};

// From upright to landscape, or back.
inline void Turn(Visitor& visitor) {
  visitor.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
}

}  // namespace Zorvan
