#pragma once

// A constant of one of these types puts a model and its thumbnail on the studio's list:
// "avatar/<name>.glb" and "avatar/<name>.png". Each colour is a part of its own.
//
//   const Part parts[] = {{"tops/vest", Vest, {0x62cdb5}}, {"tops/vest_red", Vest, {0xf2644f}}};

#include <source_location>

#include "studio/avatar/kit/Body.h"
#include "studio/avatar/kit/Face.h"

namespace Zorvan::Studio::Tailoring {

// Follows the skeleton.
struct Part {
  Part(const std::string& name, Tailor::Description description, Tailor::Colours colours = {},
       std::source_location where = std::source_location::current());
};

// A part in each colour of the editor's palette: "hair/<style>_<colour>".
struct Hairstyle {
  Hairstyle(const std::string& style, Tailor::Description description,
            std::source_location where = std::source_location::current());
};
struct EyeShape {
  EyeShape(const std::string& style, EyeStyle shape,
           std::source_location where = std::source_location::current());
};

// Hangs from an attach point. It is modelled where it is on the body.
struct Accessory {
  Accessory(const std::string& name, const std::string& attachPoint,
            Tailor::Description description, Tailor::Colours colours = {},
            std::source_location where = std::source_location::current());
};

// What an emote puts into the right hand: "emote/<name>.glb".
struct Prop {
  Prop(const std::string& name, Tailor::Description description,
       std::source_location where = std::source_location::current());
};

// For modelling what a fist holds, around the grip: y is the thumb's way, z the knuckles'.
void InFist(Tailor& t, bool isLeft = false);

}  // namespace Zorvan::Studio::Tailoring
