/*
 * Holds one constant row for each category that has a parts menu: its label, what becomes of its
 * first entry at the start, and its traits. Of looks a row up by category, and the tabs, for one,
 * take their label from it. The traits are bits joined with |, which Has tests one at a time.
 */
#include "app/avatar/editor/menus/PartsMenuKinds.h"

#include "app/avatar/AvatarTexts.h"

#include <stdexcept>

namespace Zorvan {

// The table is static, so the returned reference stays valid and may be kept. Rows are matched by
// Category and not by position, so their order has no meaning, but of two rows for one category
// only the first would be found. Eye, for instance, has ResetsToFirst | Palette, that is 1 | 2 =
// 3, so Has gives true for these two and false for Detail, which is 4.
const PartsMenuKind& PartsMenuKind::Of(EnumMenuCategory category) {
  using enum EnumMenuCategory;
  using enum Start;
  // clang-format off
  static constexpr PartsMenuKind kinds[] = {
      {Hair,          Texts::PartHairText,          FirstEquipped, Palette},
      {Eye,           Texts::PartEyeText,           FirstEquipped, ResetsToFirst | Palette},
      {Nose,          Texts::PartNoseText,          FirstEquipped, ResetsToFirst},
      {Mouth,         Texts::PartMouthText,         FirstEquipped, ResetsToFirst},
      {Eyebrow,       Texts::PartEyebrowText,       FirstEquipped, ResetsToFirst},
      {Skin,          Texts::PartSkinText,          FirstEquipped, ResetsToFirst},
      {Freckles,      Texts::PartFrecklesText,      FirstSelected, None},
      {AllInOne,      Texts::PartAllInOneText,      FirstSelected, Detail | NotAtFirstVisit},
      {Set,           Texts::PartSetText,           FirstSelected, Detail},
      {Tops,          Texts::PartTopsText,          FirstOn,       Detail},
      {Bottoms,       Texts::PartBottomsText,       FirstOn,       Detail},
      {Socks,         Texts::PartSocksText,         FirstSelected, Detail},
      {Shoes,         Texts::PartShoesText,         FirstOn,       Detail},
      {Covering,      Texts::PartCoveringText,      FirstSelected, Detail},
      {Head,          Texts::PartHeadText,          Nothing,       Detail},
      {Face,          Texts::PartFaceText,          FirstSelected, Detail},
      {FaceDown,      Texts::PartFaceDownText,      FirstSelected, Detail},
      {Neck,          Texts::PartNeckText,          FirstSelected, Detail},
      {Hand,          Texts::PartHandText,          FirstSelected, Detail},
      {Waist,         Texts::PartWaistText,         FirstSelected, Detail},
      {Leg,           Texts::PartLegText,           FirstSelected, Detail},
      {Floating,      Texts::PartFloatingText,      FirstSelected, Detail},
      {Back,          Texts::PartBackText,          FirstSelected, Detail},
      {Handheld,      Texts::PartHandheldText,      FirstSelected, Detail},
      {Ear,           Texts::PartEarText,           FirstSelected, Detail},
      {FaceMask,      Texts::PartFaceMaskText,      FirstSelected, Detail},
      {LeftHandBack,  Texts::PartLeftHandBackText,  FirstSelected, Detail},
      {RightHandBack, Texts::PartRightHandBackText, FirstSelected, Detail}};
  // clang-format on
  for (const PartsMenuKind& kind : kinds) {
    if (kind.Category == category) return kind;
  }
  // There is no default row: a new category needs its own before a menu or tab asks for it.
  throw std::out_of_range(NameOf(category) + " has no parts menu");
}

}  // namespace Zorvan
