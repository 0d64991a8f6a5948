#pragma once

#include <cstdint>
#include <vector>

#include "app/core/Preference.h"

namespace Zorvan {

enum class EnumShopTab : std::int32_t;
struct ShopPackage;

namespace ShopExtensions {

// The packages of a tab that the user has seen, in the main shop and in those that pop up.
const Prefs::IntList& ToPrefsKey(EnumShopTab tab);
const Prefs::IntList& ToPrefsKeyPopup(EnumShopTab tab);

bool IsSoldOut(const ShopPackage& package);
// The user has bought as many as one may.
bool IsLimitReached(const ShopPackage& package);

std::vector<std::int32_t> ItemsOf(const ShopPackage& package);
// Without those that the user has already: the package doesn't bring them again.
std::vector<std::int32_t> NewItemsOf(const ShopPackage& package);
bool IsNft(std::int32_t masterItemId);
bool HasNft(const ShopPackage& package);

}  // namespace ShopExtensions

}  // namespace Zorvan
