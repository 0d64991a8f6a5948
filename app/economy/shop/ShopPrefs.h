/*
 * Declares what the shop stores on the device: for each of the three tabs a list of package ids
 * already seen, once for the main shop and once for popup shops, and a number for the currency
 * information.
 */
#pragma once

#include "app/core/Preference.h"

namespace Zorvan::Prefs {

// What each list has shown already.
inline constexpr IntList AvatarShopPackageIsDisplayed{
    "AvatarShopPackageIsDisplayed", {}, SavedLater};
inline constexpr IntList MyRoomShopPackageIsDisplayed{
    "MyRoomShopPackageIsDisplayed", {}, SavedLater};
inline constexpr IntList SpecialShopPackageIsDisplayed{
    "SpecialShopPackageIsDisplayed", {}, SavedLater};
// The popup names end in "Key", unlike those above. Values are stored under these strings, so
// evening them out would lose the marks that users have.
inline constexpr IntList AvatarPopupShopPackageIsDisplayed{
    "AvatarPopupShopPackageIsDisplayedKey", {}, SavedLater};
inline constexpr IntList MyRoomPopupShopPackageIsDisplayed{
    "MyRoomPopupShopPackageIsDisplayedKey", {}, SavedLater};
inline constexpr IntList SpecialPopupShopPackageIsDisplayed{
    "SpecialPopupShopPackageIsDisplayedKey", {}, SavedLater};

inline constexpr Integer ElFirstInformation{"el_first_age_confirm_key", 0, SavedLater};

}  // namespace Zorvan::Prefs
