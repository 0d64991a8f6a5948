/*
 * Builds effect text with one particle node per marker, numbered from 1: two markers give steam_1
 * and steam_2, and zero gives an empty string.
 */
#include "studio/places/parts/Steam.h"

namespace Zorvan::Studio {

std::string Steam(int markers) {
  std::string lines;
  for (int i = 1; i <= markers; ++i) {
    lines += "node steam_" + std::to_string(i) + R"(
  ParticleSystem picture=glow shape=box boxSize=0.15,0.05,0.15 emissionRate=5 prewarm=true startLifetime=3,4.5 startSpeed=0 startSize=0.5,0.8 endSize=2.6 startColor=#ffffff70 colorOverLifetime=#ffffff00,#ffffff,#ffffff80,#ffffff00 wind=0.18,0.75,0.05 flutter=0.12
)";
  }
  return lines;
}

}  // namespace Zorvan::Studio
