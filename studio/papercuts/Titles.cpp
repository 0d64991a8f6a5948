// A picture for each title, to show to friends, and a small one for the list.
#include "engine/math/Vector3.h"
#include "studio/frame/Work.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio {
namespace {

using namespace PaperNight;

// Draws a large picture per title and language, and one small medal per title without words.
// Pictures pairs each title's names and ground colour with a function that draws its motif. Medal
// puts that motif on a round badge, and Scene sets the badge into a night street with the name on
// a ribbon below. A motif gets only a middle and a size, so the same function serves both the 1080
// sheet and the 176 one.
struct TitlePicture {
  const char *Japanese, *English;
  Paint Ground;
  void (*Draw)(Paper& paper, Vector2 at, float size);
};

// The order matters: a title's position, counted from 1, becomes the number in its file names.
// Inserting or moving an entry renumbers the pictures after it.
constexpr TitlePicture Pictures[] = {
    {"ほうき見習い", "Broom Apprentice", 0x6a5a9c,
     [](Paper& paper, Vector2 at, float size) { Broom(paper, at, size * .92f, 24); }},
    {"かぼちゃ通りの新人", "New on Pumpkin Lane", 0x4c8a6a,
     [](Paper& paper, Vector2 at, float size) { Pumpkin(paper, at, size * .86f); }},
    {"ほこりハンター", "Dust Hunter", 0x3f78a8,
     [](Paper& paper, Vector2 at, float size) { DustBunny(paper, at, size * .84f); }},
    {"ゾンビの子守り役", "Zombie Sitter", 0x4458b0,
     [](Paper& paper, Vector2 at, float size) {
       Sleeper(paper, at, size * .84f);
       // Offsets, letter size and rim are all shares of `size`, otherwise the letters would drift
       // away from the sleeper on the small medal.
       paper.Letters("Zz", at + Vector2{.72f, -.78f} * size,
                     {.Size = size * .44f, .Top = Cream, .Bottom = Mist, .RimWidth = size * .05f});
     }},
    {"夜そうじの達人", "Master of Night Cleaning", 0x8a46b8,
     [](Paper& paper, Vector2 at, float size) {
       Cleaner(paper, at + Vector2{-.08f, -.02f} * size, size * .76f);
     }},
    {"月夜のそうじ番長", "Boss of the Moonlit Sweep", 0xc85a3c,
     [](Paper& paper, Vector2 at, float size) {
       // Two brooms turned opposite ways make a cross, and the cat, drawn last, sits in front of
       // it.
       Broom(paper, at, size, 48);
       Broom(paper, at, size, -48);
       Cat(paper, at + Vector2{0, .04f} * size, size * .72f);
     }},
    {"かぼちゃ通りの伝説", "Legend of Pumpkin Lane", 0xd89a1e,
     [](Paper& paper, Vector2 at, float size) {
       paper.Cut(Paper::At(Paper::Burst(18, .76f), at, size * 1.06f), Cream.Faded(.8f), 0);
       Pumpkin(paper, at + Vector2{0, .16f} * size, size * .74f, Glow);
       Crown(paper, at + Vector2{0, -.66f} * size, size * .34f);
     }}};

void Medal(Paper& paper, const TitlePicture& title, Vector2 at, float size) {
  paper.Cut(Paper::At(Paper::Petals(14, .07f), at, size), Cream, size * .06f);
  paper.Disc(at, size * .85f, title.Ground, 0);
  // Raised by .06, this disc leaves a rim of .03 at the top and .15 at the bottom, as shares of
  // `size`.
  paper.Disc(at + Vector2{0, -size * .06f}, size * .76f, title.Ground.Lighter(.16f), 0);
  // The motif gets .62 of the medal: about 205 in a scene (330) and about 50 in the list (80).
  title.Draw(paper, at, size * .62f);
}

// `name` comes separately from `title`, so one entry can be drawn in either language.
void Scene(Paper& paper, const TitlePicture& title, const char* name, Dice& roll) {
  constexpr float Size = 1080;
  paper.Ink.Fade(0, 0, Size, Size, Night, Violet);
  for (int i = 0; i < 70; ++i) {
    paper.Ink.Star(roll(0, Size), roll(0, 620), roll(3, 9), Cream.Faded(roll(.3f, .9f)), 4);
  }
  Moon(paper, {850, 190}, 110);
  Street(paper, -30, Size + 40, 900, 430, Paint(0x3c2470));
  paper.Cut({{0, Size}, {0, 880}, {360, 846}, {760, 884}, {Size, 850}, {Size, Size}}, Night, 14);
  for (const auto& [x, y, size] : {Vector3{110, 900, 74}, Vector3{236, 936, 46},
                                   Vector3{968, 900, 80}, Vector3{850, 944, 44}}) {
    Pumpkin(paper, {x, y}, size);
  }
  paper.Cut(Paper::At(Paper::Bat(), {190, 190}, 86, -12), Dusk, 8);
  paper.Cut(Paper::At(Paper::Bat(), {330, 96}, 48, 8), Dusk, 6);
  // The medal reaches down to about y 800 while the ribbon's middle begins at 748, so it must be
  // cut before the ribbon that overlaps it.
  Medal(paper, title, {540, 470}, 330);
  // The name on a ribbon.
  paper.Cut({{70, 800}, {210, 782}, {210, 930}, {60, 946}, {110, 872}}, Ember, 8);
  paper.Cut({{1010, 800}, {870, 782}, {870, 930}, {1020, 946}, {970, 872}}, Ember, 8);
  // Lies over the inner ends of both tails, which reach 60 under it on either side; cut earlier,
  // it would have the tails on top.
  paper.Cut({{150, 768}, {540, 748}, {930, 768}, {924, 906}, {540, 888}, {156, 906}}, Lantern, 12);
  paper.Word(name, {540, 824},
             {.Size = 84, .Top = 0xffffff, .Bottom = 0xfff0c0, .RimWidth = 8, .Width = 700});
}

const Commission titles("papercuts/titles", [](Work& work) {
  const std::string folder = "Halloween/Halloween2023/Title/";
  int number = 0;
  for (const TitlePicture& title : Pictures) {
    // Counted up before use, so the first title gives title_1, and the thumbnail below reuses the
    // same number.
    const std::string file = "title_" + std::to_string(++number);
    Paper japanese(1080, 1080), english(1080, 1080), small(176, 176);
    Scene(japanese, title, title.Japanese, work.Roll);
    work.Write(folder + file + ".png", japanese.ToPng());
    Scene(english, title, title.English, work.Roll);
    work.Write(folder + "en/" + file + "-en.png", english.ToPng());
    Medal(small, title, {88, 84}, 80);
    work.Write(folder + "thumbnail_" + std::to_string(number) + ".png", small.ToPng());
  }
});

}  // namespace
}  // namespace Zorvan::Studio
