#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/math/Vector3.h"
#include "studio/frame/Work.h"

namespace Zorvan {
class SceneObject;
}

namespace Zorvan::Studio {

namespace Tailoring {
class Mannequin;
}

struct Outfit {
  std::vector<std::string> Parts;  // below avatar/
  std::vector<std::string> Covered;
  std::string Skin = "001";
  std::string Hat;
};

// Somebody in these clothes, with a prop in the right hand if there is one, below a stand.
std::unique_ptr<Tailoring::Mannequin> Dressed(const Outfit& outfit, const std::string& prop,
                                              const Work& work, SceneObject* stand);

// Somebody who poses in a picture, at one moment of a motion.
struct Extra {
  Outfit Wears;
  Vector3 Feet;
  float Yaw = 0;
  std::string Motion;  // the name of a clip
  float Seconds = 0;
  std::string Prop;  // in the right hand

  // Into the still that is current.
  void Enter(const Work& work) const;
  std::vector<std::string> Sources() const;
};

namespace Cast {

inline const Outfit Mio{{"hair/twintails_pink", "eye/lashes_violet", "tops/sailor",
                         "bottoms/skirt_check", "socks/knee", "shoes/strap_pink"},
                        {"ankle_obj"}};
inline const Outfit Riku{
    {"hair/ch004_short_brown", "tops/hoodie", "bottoms/ch004_jeans", "shoes/ch004_sneakers"},
    {"arm_obj", "leg_obj"}};
inline const Outfit Sora{{"hair/curls_black", "eye/gentle_brown", "tops/hoodie_yellow",
                          "bottoms/shorts", "shoes/sneakers_blue"},
                         {"arm_obj"},
                         "005"};
inline const Outfit Yuna{{"hair/long_blond", "eye/starry_blue", "set/dress", "shoes/strap_brown"},
                         {"ankle_obj"},
                         "001",
                         "head/straw_hat"};
inline const Outfit Kai{{"hair/spiky_ginger", "eye/sharp_green", "tops/jacket",
                         "bottoms/trousers_black", "shoes/sneakers_black"},
                        {"arm_obj", "leg_obj"},
                        "003"};
inline const Outfit Nana{
    {"hair/buns_lilac", "eye/bright_rose", "tops/cardigan", "bottoms/skirt_dots", "shoes/boots"},
    {"arm_obj"},
    "002"};

}  // namespace Cast

}  // namespace Zorvan::Studio
