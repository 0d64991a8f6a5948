#pragma once

#include <optional>
#include <source_location>

#include "studio/rooms/kit/Joinery.h"
#include "studio/rooms/kit/Lines.h"

namespace Zorvan::Studio {

// What a piece's origin touches: it stands on it, hangs before it towards +z, or hangs from it.
enum class Stands { OnFloor, OnWall, OnCeiling };

struct Piece {
  std::string Name;
  std::function<void(Kit&)> Build;
  Studio::Stands Stands = Stands::OnFloor;
  // The room that it takes, where that is not simply all that is seen.
  std::optional<Bounds> Body = {};
  // Where ornaments may stand: on this box.
  std::optional<Bounds> Top = {};
  // Lines as in a .thing file: those that the engine alone can show, and the app's components.
  // All that is seen lies in the node "look".
  std::string Effects = {};
  std::string Life = {};
  bool HasShade = true;
};

// A constant of this type makes "interior/<Name>.thing", its model and its thumbnail. It brings a
// soft shade along, and casts the sun's shadow, so that it sits well wherever it is put.
struct Furniture {
  Furniture(Piece piece, std::source_location where = std::source_location::current());
};

// For `Life`: a piece that can be used has one outline, and then any of the others.
inline const std::string Outlined = "node look\n  Outline enabled=false\n";
// `start` is where an avatar stands, with its back to the seat.
std::string Seat(const std::string& name, Vector3 start, const Bounds& tapped);
// Switches the part "glow" and the light of `Lamplight`.
std::string Switch(const Bounds& tapped);
// For `Effects`.
std::string Lamplight(Vector3 position, float intensity, float range);
// What a lamp still gives when it is switched off, as all are when their owner comes home.
std::string Ember(Vector3 position, float intensity);
inline const std::string Glow =
    "node glow\n  set MeshRenderer\n    material _EmissionColor=1.25,1.1,0.85\n";

}  // namespace Zorvan::Studio
