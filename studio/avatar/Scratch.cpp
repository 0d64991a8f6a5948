// Temporary: contact sheets while the art is being made.
#include <cstdlib>
#include <fstream>
#include <sstream>
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/ModelData.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/frame/Parallel.h"
namespace Zorvan::Studio::Tailoring {
namespace {
// Without SHEET the `&&` stops before the Commission is made; the bool exists only so that this is
// decided at start-up.
const bool on = std::getenv("SHEET") && (Commission{"sheet", [](Work& work) {
  std::ifstream in(std::getenv("SHEET"));
  std::vector<std::string> lines;
  for (std::string l; std::getline(in, l);) lines.push_back(l);
  // Each job has a mannequin of its own and names its picture after its line number, so no two
  // write the same file.
  ForEachInParallel(lines.size(), [&](size_t i) {
    std::istringstream s(lines[i]);
    std::string clip, word; float t; View v; int w, h;
    s >> clip >> t >> v.Centre.X >> v.Centre.Y >> v.Centre.Z >> v.Reach >> v.Turn >> w >> h;
    Mannequin m(work);
    while (s >> word) {
      const size_t at = word.find('@');
      // `-name` hides something, a word that begins with 0 is a skin, and `name@rest` is split at
      // the @.
      if (word[0] == '-') m.Hide(word.substr(1));
      else if (word[0] == '0') m.WearSkin(word);
      else m.Wear(word.substr(0, at), at == word.npos ? "" : word.substr(at + 1));
    }
    auto a = ReadGlb(work.Read("Avatar/motion/" + clip + ".anim")).Animations[0];
    AnimationClip c("c", a.Tracks);
    // t is a share of the clip: .5 is its middle, whatever its length.
    m.Strike(c, t * c.Length());
    std::ofstream("/tmp/tailor/t/" + std::to_string(i) + ".png") << m.Photograph(v, w, h)->EncodePng();
  });
  throw std::runtime_error("done");
}}, true);
}}
