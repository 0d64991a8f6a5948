// The lettering of a round: its banners, and a word for each kind of rubbish.
#include "studio/frame/Work.h"
#include "studio/papercuts/Halloween.h"

namespace Zorvan::Studio {
namespace {

using namespace PaperNight;

// The English variant of a picture lies beside it.
std::string WordFile(const std::string& folder, const std::string& name, bool isEnglish) {
  // For "Hud" and "start" this ends in Hud/start.png, or in Hud/en/start-en.png for English. Both
  // the folder and the suffix change, so the two never overwrite each other.
  const std::string file = isEnglish ? "en/" + name + "-en.png" : name + ".png";
  return "Halloween/Halloween2023/" + folder + "/" + file;
}

// Layers a ribbon from back to front: the dark tails, the band across their inner ends, a darker
// inset, then the decorations and the text. `text` has to match `isEnglish`, which only chooses
// the file.
void Banner(Work& work, const std::string& name, bool isEnglish, const char* text, Paint ground) {
  constexpr int Width = 1060, Height = 420;
  Paper paper(Width, Height);
  paper.Cut({{30, 130}, {150, 118}, {150, 316}, {20, 330}, {70, 228}}, Night, 10);
  paper.Cut({{1030, 130}, {910, 118}, {910, 316}, {1040, 330}, {990, 228}}, Night, 10);
  paper.Cut({{104, 92}, {540, 74}, {956, 92}, {948, 306}, {540, 290}, {112, 306}}, ground, 14);
  // Follows the band's outline about 20 further in and without lift, which leaves a border of the
  // plain ground colour all round.
  paper.Cut({{126, 110}, {540, 93}, {934, 110}, {927, 286}, {540, 271}, {133, 286}},
            ground.Mixed(Night, .35f), 0);
  Moon(paper, {880, 92}, 58);
  paper.Cut(Paper::At(Paper::Bat(), {176, 82}, 76, -10), Violet, 8);
  paper.Cut(Paper::At(Paper::Bat(), {800, 54}, 44, 14), Violet, 6);
  // The pumpkins and sparkles are cut after the letters and so lie over them wherever they meet.
  paper.Letters(text, {540, 192}, {.Size = 150, .RimWidth = 13, .Width = 760});
  Pumpkin(paper, {168, 312}, 74);
  Pumpkin(paper, {912, 322}, 62, Glow.Mixed(Lantern, .5f));
  Sparkle(paper, {300, 84}, 22, Glow);
  Sparkle(paper, {700, 330}, 26, Glow);
  work.Write(WordFile("Hud", name, isEnglish), paper.ToPng());
}

const Commission banners("papercuts/banners", [](Work& work) {
  Banner(work, "start", false, "スタート！", Dusk);
  Banner(work, "start", true, "START!", Dusk);
  Banner(work, "finish", false, "そこまで！", Violet);
  Banner(work, "finish", true, "FINISH!", Violet);
});

struct Cheer {
  const char *Japanese, *English;
  Paint Top, Bottom;
};

const Commission cheers("papercuts/cheers", [](Work& work) {
  constexpr Cheer all[] = {{"ナイス！", "Nice!", 0xffffff, 0xc8b4ff},
                           {"グッド！", "Good!", 0xf4ffe0, 0x9be07a},
                           {"グレート！", "Great!", 0xfff4c0, 0xffb84a},
                           {"すごーい！", "Amazing!", 0xffe25a, 0xff5e3a}};
  int number = 0;
  for (const Cheer& cheer : all) {
    // Raised once per cheer, outside the language loop, so that both variants share a number:
    // "Nice!" gives collect_1.png and en/collect_1-en.png. Reordering the cheers changes which
    // word a number shows.
    ++number;
    for (const bool isEnglish : {false, true}) {
      Paper paper(420, 130);
      // A width of 380 around x 210 leaves 20 free on each side of the 420 sheet for long words.
      paper.Letters(
          isEnglish ? cheer.English : cheer.Japanese, {210, 62},
          {.Size = 84, .Top = cheer.Top, .Bottom = cheer.Bottom, .RimWidth = 9, .Width = 380});
      work.Write(WordFile("Ingame", "collect_" + std::to_string(number), isEnglish), paper.ToPng());
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
