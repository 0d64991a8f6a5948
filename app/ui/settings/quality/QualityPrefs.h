/*
 * Declares the integer preferences of the quality settings.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// Each key equals the name of its constant. A changed key would no longer find the value stored
// under the old one.
inline constexpr Integer NewFPSResolution{"NewFPSResolution"};
inline constexpr Integer QualitySimplify{"QualitySimplify"};
inline constexpr Integer QualityFXAA{"QualityFXAA", 1};
inline constexpr Integer QualityHDR{"QualityHDR", 1};
inline constexpr Integer QualityLipSync{"QualityLipSync", 1};
inline constexpr Integer QualityVisualEffect{"QualityVisualEffect", 1};
inline constexpr Integer QualityResolution{"QualityResolution", 2};

}  // namespace Zorvan::Prefs
