#pragma once

// Combs hair in the part's main colour over the scalp. Places on the head are an azimuth (0 in
// front, 90 at the right ear) and a polar angle from the crown. All of it fits under the hats as
// long as what is above the brow stays within 0.24 of the skull's centre. Bands run from ear
// to ear, so nothing stands out there; bags and wings begin 0.37 below that centre.
//
//   Hairdo hair(t);
//   hair.Fringe({.End = 80, .Sides = 136});
//   hair.Back({.End = 136, .Tuck = .12});

#include "studio/avatar/kit/Tailor.h"

namespace Zorvan::Studio::Tailoring {

class Hairdo {
 public:
  struct Fall {
    float End;        // the polar angle of the tips
    float Tuck = .3;  // past the equator hair hangs; 0.5 follows the skull instead
    float Flick = 0;  // lifts the tips
    float Wave = 0;
  };
  struct Bangs {
    float End = 80, Sides = 132, Sweep = 0;
    bool IsBlunt = false;
  };

  // Smooth hair has a sheen and strands, and no hollows between its locks.
  explicit Hairdo(Tailor& t, bool isSmooth = true);

  void Fringe(Bangs bangs);
  void Back(Fall fall, float firstAzimuth = 84);
  // One clump from the crown.
  void Lock(float from, float to, float width, Fall fall);
  // A free tuft, thickest in its first half.
  void Tuft(const std::vector<Vector3>& path, float width, Vector3 front = Vector3::Forward());
  // Three tufts that swing together.
  void Tail(const std::vector<Vector3>& path, float width, Vector3 front = Vector3::Forward());
  void Puff(Vector3 at, Vector3 radii, int sides = 12);
  // Gives a band or bobble the trim's colour.
  void Tie(Stitches band);
  // Lays the shadow of all that hangs over the forehead on the skin. It comes last.
  void CastShadow();

  // All the colour of hair is in this picture, which fits every style.
  static Decal& Dye(Tailor& t);
  static Vector3 Scalp(float azimuth, float polar, float lift = 0, float tuck = .4);
  static constexpr Spring Loose{.55, .12, .35, .035};

 private:
  void Groom(Stitches clump, float calm);
  void OnStrandNear(float azimuth, const Fall& fall);

  Tailor& _t;
  const Decal& _dye;
  const bool _isSmooth;
  std::vector<Path> _overForehead;
};

}  // namespace Zorvan::Studio::Tailoring
