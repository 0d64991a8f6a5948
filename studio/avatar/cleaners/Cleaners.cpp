/*
 * Declares four cleaners as static objects, whose constructors register their works. Every pack
 * starts with Harness and builds its shape around one common centre in body coordinates, while
 * every wand is a Handle and a Horn along its own Z axis, from tail to mouth. Faces and windows go
 * through OnTheBack, where smaller Z is closer to the viewer. The three with a picture name also
 * get photographed; the street cleaner has none.
 */
#include "studio/avatar/cleaners/Cleaner.h"
#include "studio/avatar/cleaners/Wand.h"

namespace Zorvan::Studio::Tailoring {
namespace {

// The middle of every pack.
constexpr Vector3 Pack{0, .765, -.215};
constexpr Paint Night = 0x352c54, Bulb{0xffe27a, .9f};

// What all have: straps over the shoulders, a plate on the back and the collar of the hose.
void Harness(Tailor& t, Paint strap) {
  t.Blob({0, .765, -.125}, {.09, .11, .024}, strap, 12, .6);
  t.Pair([&] {
    t.Hoop({.082, .89, -.005}, {-.008, .125, 0}, {0, 0, .104}, {.006, .014}, strap);
    t.Cord({{.076, .96, -.092}, {.072, .9, -.114}, {.066, .82, -.128}}, .011, strap);
  });
  // Outside the pair, because the hose leaves on one side only. It ends at the point where HoseTo
  // begins, so the collar covers the joint between pack and hose.
  t.Cord({{.06, .69, -.2}, HoseOutlet}, .027, strap);
}

// A tube with a grip below it.
void Handle(Tailor& t, Paint tube, Paint grip) {
  // Runs .02 into the horn, which starts at .18, so that no gap shows between them.
  t.Cord({{0, 0, WandTail}, {0, 0, .2}}, .018, tube);
  t.Cord({{0, 0, WandTail}, {0, 0, WandTail + .03f}}, .024, grip);
  t.Cord({{0, -.01, .01}, {0, -.068, -.008}}, .014, grip);
  t.Cord({{0, 0, .105}, {0, 0, .165}}, .025, grip);
}

// Opens towards the mouth, and is dark inside.
void Horn(Tailor& t, float radius, Paint outside, float flat = 1) {
  // Flat scales the height alone: with a radius of .068 and .55, the street cleaner's mouth is
  // .068 by .0374 in half axes, while the default of 1 keeps a horn round.
  const auto ring = [&](float z, float r) { return Ring{{0, 0, z}, r, r * flat}; };
  const Shape shape{12, 1, {}, 1, [](Vector3) { return Vector3::Up(); }};
  t.Loft({ring(.18, .018), ring(.205, .024), ring(.25, radius * .8f), ring(WandMouth, radius)},
         outside, shape);
  // The lining shares the mouth's ring with the outside and runs back from it, so its faces look
  // inwards. At .25 it has .7 of the radius against .8 outside, which leaves a wall between the
  // two, and the radius of 0 closes it at the bottom.
  t.Loft({ring(WandMouth, radius), ring(.25, radius * .7f), ring(.22, 0)}, Night, shape);
}

// On the side of the pack that those behind the wearer see.
void OnTheBack(Tailor& t, float depth, const std::function<void()>& model) {
  // The wearer's back is towards -Z. Depth is chosen close to the pack's own half depth, so that
  // what is built around the new origin sits on the surface.
  t.Within(Pack - Vector3{0, 0, depth}, {}, model);
}

// Appended to the picture and colours of each cleaner. The space at the start separates it from
// the last colour, and without it the two attributes would run together.
constexpr const char* Blown =
    " isAdditive=true inWorldSpace=true shape=cone coneAngle=13 radius=0.03 emissionRate=70 "
    "startLifetime=0.35,0.6 startSpeed=3,4.2 startSize=0.07,0.19 startRotation=0,360 spin=-180,180 "
    "colorOverLifetime=#ffffff00,#ffffff,#ffffff,#ffffff00 ";

const Cleaner street(
    "VaccumCleaner01",
    {.Pack =
         [](Tailor& t) {
           constexpr Paint mint = 0x5cc8b4, deep = 0x2c8a84, strap = 0x35607c;
           Harness(t, strap);
           t.Blob(Pack, {.115, .13, .082}, mint, 18, .72);
           // Lid and base are a little wider than the body, .12 and .118 against .115, so they
           // stand out as bands instead of vanishing inside it.
           t.Blob(Pack + Vector3{0, .09, 0}, {.12, .05, .087}, Cream, 18, .7);
           t.Blob(Pack - Vector3{0, .1, 0}, {.118, .032, .085}, deep, 18, .7);
           t.Cord({Pack + Vector3{-.045, .13, 0}, Pack + Vector3{-.04, .16, 0},
                   Pack + Vector3{.04, .16, 0}, Pack + Vector3{.045, .13, 0}},
                  .011, strap);
           // Its window shows how hungry it is.
           OnTheBack(t, .075, [&] {
             t.Blob({0, -.015, 0}, {.056, .056, .018}, Cream, 16);
             // Each layer of the window reaches further out than the one before: the frame to
             // -.018, the glass to -.027 and the glint to -.029. Moving one back would bury it.
             t.Blob({0, -.015, -.01}, {.043, .043, .017}, Paint(0x8fe4ff, .6f), 14);
             t.Blob({-.014, .002, -.024}, {.011, .014, .005}, Paint(0xffffff, .9f), 8);
             t.Pair([&] { t.Ball({.055, .085, -.005}, .01, Gold); });
           });
         },
     .Wand =
         [](Tailor& t) {
           Handle(t, Cream, 0x35607c);
           Horn(t, .068, 0x5cc8b4, .55);
         },
     .Hose = 0x9fb8c8,
     .Ribs = 0x5f7a90,
     .Sparks = std::string("picture=sparkle startColor=#a0fff0,#ffffff,#ffe890") + Blown});

const Cleaner pumpkin(
    "VaccumCleaner02",
    {.Pack =
         [](Tailor& t) {
           constexpr Paint skin = 0xf78a2c, groove = 0xd9661c, leaf = 0x4f9a48;
           Harness(t, 0x6a4a8c);
           // A core in the darker colour, which shows through between the lobes.
           t.Blob(Pack, {.1, .1, .08}, groove, 14);
           // Fewer lobes for the far version, still spread over the full circle because the angle
           // is divided by the same number.
           const int lobes = t.IsFar ? 6 : 9;
           for (int i = 0; i < lobes; ++i) {
             const float angle = Tau * i / lobes;
             // The minus before the cosine puts lobe 0 at the back, facing the viewer. It reaches
             // .046 + .05 = .096 from the centre, which is why the face below sits at .098.
             t.Blob(Pack + Vector3{std::sin(angle) * .066f, 0, -std::cos(angle) * .046f},
                    {.058, .112, .05}, skin.Mixed(groove, i % 2 ? .22f : 0), 12, .9);
           }
           t.Cord({Pack + Vector3{0, .095, 0}, Pack + Vector3{.006, .13, -.004},
                   Pack + Vector3{.03, .152, -.012}},
                  .016, leaf);
           t.Within(Pack + Vector3{-.035, .112, -.015}, {24, 0, 28}, [&] {
             t.Blob({}, {.036, .008, .022}, leaf.Lighter(.2), 8);
           });
           OnTheBack(t, .098, [&] {
             t.Pair([&] { t.Cushion({{.014, .004}, {.056, .004}, {.038, .046}}, .011, Bulb); });
             t.Cushion({{-.009, -.014}, {.009, -.014}, {0, .004}}, .011, Bulb);
             // A single outline, since the mouth crosses the middle. The first eight points zigzag
             // along the upper edge from left to right and form the teeth; the last three return
             // along the bottom. Keep that order, or the outline crosses itself.
             t.Cushion({{-.062, -.022},
                        {-.036, -.034},
                        {-.022, -.026},
                        {-.01, -.04},
                        {.01, -.04},
                        {.022, -.026},
                        {.036, -.034},
                        {.062, -.022},
                        {.04, -.062},
                        {0, -.074},
                        {-.04, -.062}},
                       .011, Bulb);
           });
         },
     .Wand =
         [](Tailor& t) {
           Handle(t, 0x57a050, 0x6a4a8c);
           Horn(t, .066, 0xf78a2c);
         },
     .Hose = 0x6fb860,
     .Ribs = 0x478a44,
     .Sparks = std::string("picture=star startColor=#ffb040,#ffe27a,#a0ff70") + Blown},
    "pumpkin_cleaner");

const Cleaner bat(
    "VaccumCleaner03",
    {.Pack =
         [](Tailor& t) {
           constexpr Paint fur = 0x55459a, dark = 0x3a2f70, pink = 0xf08ab0;
           Harness(t, dark);
           t.Blob(Pack, {.112, .108, .088}, fur, 20, .92);
           // Lower and further out than the body: it reaches .012 + .08 = .092 against .088, so
           // the paler belly just breaks through the fur.
           t.Blob(Pack - Vector3{0, .045, .012}, {.075, .058, .08}, fur.Lighter(.28), 14);
           t.Pair([&] {
             t.Within(Pack + Vector3{.062, .098, 0}, {0, 0, -16}, [&] {
               t.Cushion({{-.03, -.02}, {.032, -.02}, {.008, .062}}, .02, fur);
               // Nested in the ear's frame, so that the pink keeps its tilt, and moved outwards to
               // show in front of the fur.
               t.Within({0, 0, -.013}, {}, [&] {
                 t.Cushion({{-.016, -.012}, {.018, -.012}, {.006, .04}}, .012, pink);
               });
             });
             // Folded, so that the arms have room.
             t.Within(Pack + Vector3{.088, .012, -.03}, {0, 38, -8}, [&] {
               t.Cushion({{0, .055},
                          {.05, .088},
                          {.088, .05},
                          {.082, -.014},
                          {.062, .006},
                          {.05, -.044},
                          {.03, -.014},
                          {.012, -.06},
                          {-.006, -.02}},
                         .01, dark);
             });
           });
           OnTheBack(t, .084, [&] {
             t.Pair([&] {
               t.Blob({.04, .022, .006}, {.026, .029, .013}, Bulb, 12);
               t.Blob({.037, .02, -.007}, {.01, .017, .005}, Ink, 8);
               t.Cushion({{.008, -.03}, {.022, -.03}, {.015, -.05}}, .008, Cream);
               t.Blob({.066, -.012, .01}, {.014, .009, .006}, pink, 8);
             });
             t.Blob({0, -.004, -.004}, {.01, .007, .006}, pink, 8);
             // Drawn once across the middle instead of in the pair. Its points come outwards by up
             // to .005 towards the centre to follow the round face.
             t.Cord({{-.034, -.022, 0},
                     {-.016, -.032, -.004},
                     {0, -.026, -.005},
                     {.016, -.032, -.004},
                     {.034, -.022, 0}},
                    .0045, Ink);
           });
         },
     .Wand =
         [](Tailor& t) {
           Handle(t, 0x3a2f70, 0xf08ab0);
           Horn(t, .066, 0x55459a);
         },
     .Hose = 0x7a6ac8,
     .Ribs = 0x3a2f70,
     .Sparks = std::string("picture=star startColor=#b090ff,#ff90d0,#ffffff") + Blown},
    "bat_cleaner");

const Cleaner ghost(
    "VaccumCleaner04",
    {.Pack =
         [](Tailor& t) {
           constexpr Paint sheet{0xf4f6ff, .12f}, shade{0xc4cdf6, .1f}, blush = 0xffa8c4;
           Harness(t, 0x7c8ae0);
           // Scales both half axes together, so 0 closes the top and 1.1 flares the hem to about
           // .124 by .097.
           const auto ring = [](float y, float out) {
             return Ring{Pack + Vector3{0, y, 0}, .113f * out, .088f * out};
           };
           t.Loft({ring(.135, 0), ring(.13, .45), ring(.095, .85), ring(.03, 1), ring(-.05, 1.02),
                   ring(-.1, 1.1)},
                  sheet, {22, 1, Vector3::Down()});
           for (int i = 0; i < 7; ++i) {
             const float angle = Tau * i / 7;
             // Seven lumps make the hem wavy. Their centres lie inside it, at .094 by .072, and
             // they reach from -.136 up to -.072, so they overlap the sheet's lower edge at -.1.
             t.Blob(Pack + Vector3{std::sin(angle) * .094f, -.104, -std::cos(angle) * .072f},
                    {.034, .032, .032}, i % 2 ? sheet : shade, 10);
           }
           // Its tuft, and the hands with which it holds on.
           t.Cord({Pack + Vector3{0, .125, 0}, Pack + Vector3{.006, .155, -.004},
                   Pack + Vector3{.03, .165, -.01}},
                  .013, sheet);
           t.Pair([&] { t.Blob(Pack + Vector3{.112, -.012, -.03}, {.026, .02, .024}, sheet, 10); });
           // The same as the sheet's half depth at its full width, so the face lies on the cloth.
           // Eyes and cheeks are mirrored, the mouth is not.
           OnTheBack(t, .088, [&] {
             t.Pair([&] {
               t.Blob({.034, .03, .004}, {.014, .022, .009}, Ink, 10);
               t.Ball({.038, .04, -.006}, .0055, Paint(0xffffff, .9f));
               t.Blob({.064, .002, .014}, {.017, .01, .008}, blush, 8);
             });
             t.Blob({0, -.012, -.001}, {.016, .02, .009}, 0xe85a80, 10);
           });
         },
     .Wand =
         [](Tailor& t) {
           Handle(t, Gold, 0x7c8ae0);
           Horn(t, .07, Gold);
         },
     .Hose = 0xd6dcff,
     .Ribs = 0x9aa6ec,
     .Sparks = std::string("picture=heart startColor=#ffffff,#a8c8ff,#ffb0d8") + Blown},
    "ghost_cleaner");

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
