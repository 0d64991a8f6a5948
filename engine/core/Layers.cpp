/*
 * Translates layer names into layer numbers and combines them into masks. Both functions rest on
 * one fixed table, which is searched from front to back.
 */
#include "engine/core/Layers.h"

#include <utility>

namespace Zorvan::Layers {

namespace {

// The numbers are bit positions in masks, so each must stay below 32 and belong to one name. 1 to
// 3 and those from 21 on have no name here.
constexpr std::pair<std::string_view, int> Named[] = {{"Default", 0},
                                                      {"Water", 4},
                                                      {"UI", 5},
                                                      {"BackGroundObject", 6},
                                                      {"Player", 7},
                                                      {"Npc", 8},
                                                      {"InteractionObject", 9},
                                                      {"Hidden", 10},
                                                      {"Sensor", 11},
                                                      {"RoomFloor", 12},
                                                      {"RoomCeiling", 13},
                                                      {"RoomWall", 14},
                                                      {"InteractableRange", 15},
                                                      {"GalleryObject", 16},
                                                      {"MapObject", 17},
                                                      {"Preview", 18},
                                                      {"Nameplate", 19},
                                                      {"OnlyInMirrors", 20}};

}  // namespace

// Names must match exactly, including case: "UI" gives 5, "ui" gives -1.
int NameToLayer(std::string_view name) {
  for (const auto& [known, layer] : Named) {
    if (known == name) return layer;
  }
  return -1;
}

// Water and UI give 16 | 32 = 48. An unknown name adds no bit, since MaskOf turns -1 into 0, so a
// list of unknown names alone selects nothing.
int GetMask(std::initializer_list<std::string_view> names) {
  int mask = 0;
  for (const std::string_view name : names) mask |= MaskOf(NameToLayer(name));
  return mask;
}

}  // namespace Zorvan::Layers
