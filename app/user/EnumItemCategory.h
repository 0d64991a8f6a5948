#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// The numbers stand in files. From 1 to 28 they are those of EnumAvatarPartCategory.
#define ZORVAN_EDITOR_CATEGORIES                                                                  \
  (Character, 0), (Hair, 1), (Eye, 2), (Nose, 3), (Mouth, 4), (Eyebrow, 5), (Skin, 6),            \
      (AllInOne, 7), (Set, 8), (Tops, 9), (Bottoms, 10), (Socks, 11), (Shoes, 12), (Covering, 13), \
      (Head, 14), (Face, 15), (FaceDown, 16), (Neck, 17), (Hand, 18), (Waist, 19), (Leg, 20),     \
      (Floating, 21), (Back, 22), (Handheld, 23), (Ear, 24), (Freckles, 25), (FaceMask, 26),      \
      (LeftHandBack, 27), (RightHandBack, 28)

// What kind of thing an item is to the avatar editor.
NUMBER_ENUM(EnumItemCategory, ZORVAN_EDITOR_CATEGORIES, (None, 29));
// A menu of the editor, and the slot in which what is chosen there is worn.
NUMBER_ENUM(EnumMenuCategory, ZORVAN_EDITOR_CATEGORIES, (Preview, 29));

#undef ZORVAN_EDITOR_CATEGORIES

}  // namespace Zorvan
