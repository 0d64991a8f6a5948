/*
 * Gives names to the colours that places share, as constants usable at compile time.
 */
#pragma once

#include "studio/kit/Paint.h"

namespace Zorvan::Studio::Palette {

inline constexpr Paint White = 0xffffff, Cream = 0xfff6e2, Ink = 0x2f2c4a, Iron = 0x3c4060,
                       Wood = 0xb9794a, DarkWood = 0x7c4e38, Stone = 0xe6dcd2, Red = 0xe0483e,
                       Slate = 0x66749c, Gold = 0xffd060, Violet = 0x7c6cf0, Grass = 0x7cbc58,
                       Terracotta = 0xd0805c;
inline constexpr Paint Warm = 0xffc488;
inline constexpr Paint Bulb{0xffe0a8, 1};
// For pictures that are lit from behind.
inline constexpr Paint Backlit{0xffffff, .88f};

// The colours repeat after six, so Candy(7) equals Candy(1). The index must not be negative, since
// % would keep the sign and point before the array.
constexpr Paint Candy(int index) {
  constexpr Paint colours[] = {0xff7c98, 0xffd060, 0x6cd8e8, 0xa898ff, 0xff9a5c, 0x7ad88c};
  return colours[index % 6];
}

}  // namespace Zorvan::Studio::Palette
