// The films on the screen behind the stage. They are painted to the beat, and spell the words as
// they are sung; high up, because singers stand in front of the rest.
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/text/TextLayout.h"
#include "engine/video/VideoWriter.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"
#include "studio/shows/ShowSong.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr int Width = 640, Height = 360;
constexpr float Middle = Width / 2.f;
// It is enough that the variable is set, whatever its value; a draft then has one picture a
// second.
const int Rate = std::getenv("FILM_DRAFT") ? 1 : 20;

// Where the song is, for whoever paints it.
struct Moment {
  float Seconds = 0;    // of the song; below 0 before it begins
  float SinceBeat = 0;  // 1 on the beat, and falling to 0
  int Bar = 0;
  float Power = 0;   // from 0 to 1, easing from section to section
  // What moves with this speeds up and slows down with the power, but does not jump when the power
  // changes.
  float Flight = 0;  // its sum over time
  bool IsChorus = false;
};

// Names not listed here count as quiet, and so does the empty name that stands for the time before
// the song.
float PowerOf(const std::string& section) {
  return section == "chorus" || section == "outro"   ? 1
         : section == "solo"                         ? .8f
         : section == "bridge" || section == "intro" ? .55f
                                                     : .3f;
}

// Follows the song from picture to picture. Its places in beats and sections only move forward,
// and each call eases the power by one picture's share, so MoveTo must be called once per picture
// with rising times. The sheet is kept by reference and must outlive it.
class Conductor {
 public:
  explicit Conductor(const SongSheet& sheet) : _sheet(sheet) {}

  const Moment& MoveTo(float seconds) {
    const auto time = static_cast<std::int32_t>(seconds * 1000);
    while (_beat + 1 < std::ssize(_sheet.Beats) && _sheet.Beats[_beat + 1] <= time) ++_beat;
    while (_section + 1 < std::ssize(_sheet.Sections) && _sheet.Sections[_section + 1].At <= time)
      ++_section;
    const std::string name = seconds < 0 ? "" : std::string(_sheet.Sections[_section].Name);
    _now.Seconds = seconds;
    // Falls to .37 after 130 ms and to .05 after 390 ms, so that the pulse is over before most
    // next beats.
    _now.SinceBeat = seconds < 0 ? 0 : std::exp(-(time - _sheet.Beats[_beat]) / 130.f);
    _now.Bar = _beat / _sheet.BeatsPerBar;
    _now.IsChorus = name == "chorus";
    // At 20 pictures a second this closes 30% of the gap each time: from .3 towards 1 by way of
    // .51 and .66. In a draft the share would be 6, so it is held at 1 and the power jumps
    // straight to its goal.
    _now.Power += (PowerOf(name) - _now.Power) * std::min(6.f / Rate, 1.f);
    // Divided by Rate, so that a draft travels about as far in a second as the full film.
    _now.Flight += _now.Power / Rate;
    return _now;
  }

 private:
  const SongSheet& _sheet;
  int _beat = 0, _section = 0;
  Moment _now;
};

// --- Midnight Rocket: up through the stars.

void Rocket(Brush& brush, float x, float y, float size, float flame) {
  // Parts are placed in multiples of size from the middle of the hull, with down as positive.
  const auto at = [&](float right, float down) {
    return Vector2{x + right * size, y + down * size};
  };
  // Three flames lie inside each other, the widest and longest first, so that the brighter ones
  // stay visible on top. The hull is drawn later and covers their roots.
  for (int i = 0; i < 3; ++i) {
    const Paint fire = i == 0 ? Paint(0xff5c48) : i == 1 ? Paint(0xffb040) : Paint(0xfff0a0);
    const float wide = .3f - i * .08f, far = (1.9f - i * .4f) * flame;
    brush.Shape({at(-wide, .95f), at(wide, .95f), at(0, .95f + far)}, fire);
  }
  for (const float side : {-1.f, 1.f}) {
    brush.Shape({at(side * .3f, .35f), at(side * .85f, 1.15f), at(side * .3f, .95f)}, 0xff5cb8);
  }
  brush.Oval(x, y, .42f * size, 1.15f * size, White);
  brush.Box(x - .42f * size, y + .8f * size, .84f * size, .2f * size, 0xd8d0f0, .08f * size);
  brush.Shape({at(-.3f, -.75f), at(.3f, -.75f), at(0, -1.45f)}, 0xff5cb8);
  brush.Dot(x, y - .22f * size, .25f * size, 0x3c3278);
  brush.Dot(x, y - .22f * size, .18f * size, 0x7ce4ff);
}

void PaintRocket(Brush& brush, const Moment& now) {
  brush.Fade(0, 0, Width, Height, 0x140c40, Paint(0x5c2c98).Mixed(0xd0489c, now.Power * .6f));
  // The same seed for each picture gives each star the same rolls, so it keeps its place and only
  // Flight moves it. A roll that is made in some pictures and not in others would make the stars
  // after it jump.
  Dice dice("stars");
  for (int i = 0; i < 110; ++i) {
    const float depth = dice(.3f, 1), x = dice(0, Width), start = dice(0, Height + 60);
    // A star runs from -30 to 390 and starts again, so the jump happens outside the picture. Near
    // ones, with a greater depth, fall faster.
    const float y = Math::Repeat(start + now.Flight * 620 * depth, Height + 60) - 30;
    // The power is squared so that quiet parts keep stars short: at depth 1 a tail is about 5
    // pixels at .3 and 36 at full power.
    const float tail = 2 + now.Power * now.Power * 34 * depth;
    brush.Line({{x, y - tail}, {x, y}}, White.Faded(.35f + .6f * depth), 1 + 1.6f * depth);
  }
  // Far slower than even the farthest star, which gives the sky its depth. The range of -140 to
  // 580 lets the planet leave the picture wholly before it returns.
  const float planet = Math::Repeat(now.Flight * 46 + 90, 720) - 140;
  brush.Dot(92, planet, 58, 0xffa870);
  brush.Dot(78, planet - 14, 42, 0xffc08c);
  brush.Oval(92, planet, 96, 12, Paint(0xfff0c0, 1).Faded(.6f), -14);
  const float moon = Math::Repeat(now.Flight * 30 + 420, 800) - 120;
  brush.Crescent(548, moon, 38, 0xfff0a8);
  // At a power of .3 this is 1 and the rocket hangs 70 pixels lower; at full power it is .1, only
  // 7 pixels below its highest place.
  const float rise = std::clamp(1.4f - now.Power * 1.3f, 0.f, 1.f);
  const float shake = now.IsChorus ? Sin(now.Seconds * 5000) * 1.6f : 0;
  Rocket(brush, Middle + Sin(now.Seconds * 70) * 26 + shake, 150 + rise * 70, 62,
         .25f + now.Power * .8f + now.SinceBeat * .35f);
}

// --- Light Blue Signal: a street after the rain.

void PaintSignal(Brush& brush, const Moment& now) {
  brush.Fade(0, 0, Width, 230, 0x0a1c4c, Paint(0x2c6ca0).Mixed(0xe0789c, now.Power * .35f));
  Dice dice("street");
  // The back row comes first; it is taller, so that it shows above the front one, and drifts more
  // slowly.
  for (int layer = 0; layer < 2; ++layer) {
    const float drift = now.Flight * (layer ? 52.f : 20.f);
    for (int i = 0; i < 13; ++i) {
      const float wide = dice(46, 74), tall = dice(60, 150) + (layer ? 0 : 44);
      // Thirteen houses 62 pixels apart fill exactly the length at which they repeat, so the row
      // closes without a gap. The 80 taken away are more than the widest house, so each one jumps
      // while it is out of sight.
      const float x = Math::Repeat(i * 62 - drift, 13 * 62) - 80;
      brush.Box(x, 232 - tall, wide, tall, layer ? Paint(0x14245c) : Paint(0x24407c));
      for (float wy = 240 - tall; wy < 222; wy += 13) {
        for (float wx = x + 7; wx < x + wide - 8; wx += 12) {
          // Each window rolls in each picture, lit or not, and so keeps its own number. As the
          // power grows from .3 to 1 the share that is lit grows from 44% to 72%, without windows
          // flickering.
          const bool isLit = dice(0, 1) < .32f + .4f * now.Power;
          if (isLit)
            brush.Box(wx, wy, 6, 7, (i % 3 ? Paint(0xffe0a0) : Paint(0x8cf0ff)).Faded(.9f));
        }
      }
    }
  }
  brush.Fade(0, 230, Width, 130, 0x0c1c48, 0x1c4c80);
  // Three lamps, and what the wet road makes of them.
  constexpr Paint lamps[] = {0x38e8d0, 0xffc040, 0xff5878};
  // Outside the chorus one lamp is lit for a bar, and then the next.
  const int lit = now.IsChorus ? 0 : now.Bar % 3;
  for (int lamp = 0; lamp < 3; ++lamp) {
    const float x = Middle + (lamp - 1) * 118.f;
    // In the chorus the first lamp stays lit, and in even bars the other two join it.
    const bool isLit = lamp == lit || (now.IsChorus && now.Bar % 2 == 0);
    // The chorus uses only the first two colors: one lamp has the second, and this place wanders
    // with the bars.
    const Paint color = now.IsChorus ? lamps[(lamp + now.Bar) % 3 == 0 ? 1 : 0] : lamps[lamp];
    const float size = 38 + (isLit ? 9 * now.SinceBeat : 0);
    if (isLit) {
      // The discs lie over each other, so the faint light adds up towards the lamp.
      for (int halo = 4; halo > 0; --halo) brush.Dot(x, 112, size + halo * 12, color.Faded(.09f));
      for (int streak = 0; streak < 7; ++streak) {
        const float wave = Sin(now.Seconds * 160 + streak * 55) * 7;
        brush.Oval(x + wave, 246 + streak * 16.f, 34 - streak * 2.6f, 4.6f, color.Faded(.42f));
      }
    }
    brush.Dot(x, 112, size + 6, 0x101838);
    brush.Dot(x, 112, size, isLit ? color : color.Darker(.5f));
    if (isLit) brush.Oval(x - 11, 98, 12, 7, White.Faded(.6f), -30);
  }
  // The rain thins with the power and ends at .75. These are the last rolls of the picture, so
  // leaving them out disturbs nothing else.
  for (int i = 0; i < 46 && now.Power < .75f; ++i) {
    const float x = dice(0, Width), y = Math::Repeat(dice(0, 400) + now.Seconds * 520, 400) - 20;
    brush.Line({{x, y}, {x - 4, y + 17}}, White.Faded(.24f * (1 - now.Power)), 1.3f);
  }
}

// --- Carry the Lanterns: one small light becomes a sea.

void Lantern(Brush& brush, float x, float y, float size, float light) {
  for (int halo = 3; halo > 0; --halo) {
    brush.Dot(x, y, size * (1 + halo * .55f), Paint(0xffa850).Faded(.07f * light));
  }
  brush.Box(x - size * .62f, y - size * .8f, size * 1.24f, size * 1.6f,
            Paint(0xffb45c).Mixed(0xfff0b8, light * .5f), size * .4f);
  brush.Box(x - size * .4f, y - size * .94f, size * .8f, size * .16f, 0x8c3c48);
  brush.Box(x - size * .4f, y + size * .78f, size * .8f, size * .16f, 0x8c3c48);
}

void PaintLanterns(Brush& brush, const Moment& now) {
  brush.Fade(0, 0, Width, 236, 0x1a1248, Paint(0x6c3c88).Mixed(0xf08c78, now.Power * .55f));
  Dice dice("hills");
  for (int i = 0; i < 60; ++i) {
    brush.Dot(dice(0, Width), dice(0, 170), dice(.5f, 1.6f), White.Faded(dice(.3f, .9f)));
  }
  // Each nearer ridge is darker and lies lower. The water is painted afterwards from 236 down and
  // covers the feet of the hills.
  for (int ridge = 0; ridge < 3; ++ridge) {
    std::vector<Vector2> hill{{0, 240}};
    for (float x = 0; x <= Width; x += 20) {
      hill.push_back({x, 196.f + ridge * 13 - Sin(x * (.5f + ridge * .2f) + ridge * 130) * 26});
    }
    hill.push_back({Width, 240});
    brush.Shape(hill, Paint(0x3c2c70).Darker(ridge * .22f));
  }
  brush.Fade(0, 236, Width, 124, 0x2c2464, 0x141038);
  // One more lantern every 2.1 seconds: 10 after 21 seconds, and 72 at most. Before the song there
  // is already the first.
  const int count = static_cast<int>(std::clamp(now.Seconds / 2.1f, 1.f, 72.f));
  for (int i = 0; i < count; ++i) {
    // Rolled in the same order for each lantern, so a new one at the end does not move those
    // before it.
    const float depth = dice(.35f, 1), x = dice(10, Width - 10), home = 214 + depth * 20;
    const float age = now.Seconds - i * 2.1f;
    // Each lantern waits on the water until Flight has passed its own share, .35 more than the one
    // before, so they leave one after another.
    const float lift = std::max(0.f, now.Flight - i * .35f) * 15 * depth;
    // After 260 pixels it is above the picture and starts again from the water.
    const float y = home - Math::Repeat(lift, 260), sway = Sin(now.Seconds * 42 + i * 47) * 7;
    const float size = (4 + 11 * depth) * Math::SmoothStep(0, 1.2f, age);
    const float light = .6f + .4f * now.SinceBeat;
    Lantern(brush, x + sway, y, size, light);
    // The higher the lantern, the further down its mirror image lies, shortened to .36 of the
    // height to look flat.
    brush.Oval(x + sway, 252 + (236 - y) * .36f, size * .8f, size * .3f,
               Paint(0xffb060).Faded(.3f * depth));
  }
}

// --- The words.

class Words {
 public:
  Words(const SongSheet& sheet, Paint sung) : _sheet(sheet), _sung(sung) {}

  void Write(Brush& brush, float seconds) const {
    constexpr std::int32_t early = 500, late = 350;
    const auto time = static_cast<std::int32_t>(seconds * 1000);
    // The first line whose time fits is the one shown, so where two overlap the earlier stays
    // until its 350 ms are over.
    for (const SongLine& line : _sheet.Lines) {
      if (time < line.At - early || time > line.End + late) continue;
      // A line at 10000 begins to show at 9500 and is full at 9750; it stays so until 100 ms after
      // its end. The smaller of both fades is taken, so a short line never brightens while it
      // should go.
      const float in = Math::SmoothStep(0, 250, float(time - line.At + early));
      const float out = Math::SmoothStep(0, 250, float(line.End + late - time));
      Write(brush, line, time, std::min(in, out));
      return;
    }
  }

 private:
  void Write(Brush& brush, const SongLine& line, std::int32_t time, float seen) const {
    std::string text;
    for (const SongPiece& piece : line.Pieces) text += std::string(piece.Text);
    TextStyle style{.Size = 40, .Weight = FontWeight::Bold, .Wrap = false, .RichText = false};
    const float natural = TextLayout::Measure(text, style).X;
    style.Size *= std::min(1.f, (Width - 40) / natural);
    const TextLayout layout(text, style);
    const float width = layout.PreferredWidth(), left = Middle - width / 2;
    const float top = 46 - style.Size * .6f - (1 - seen) * 12;
    Painter& canvas = brush.Canvas;
    brush.Fade(0, 0, Width, 96, Paint(0x0c0828).Faded(.62f * seen), Paint(0x0c0828).Faded(0));
    // Four dark copies around the text make an edge that keeps it readable on bright scenery.
    for (const Vector2 offset : {Vector2{2, 2}, {-2, 2}, {2, -1}, {-2, -1}}) {
      layout.Draw(canvas, Vector2{left, top} + offset, Paint(0x140c38).Tint.WithAlpha(.75f * seen));
    }
    layout.Draw(canvas, {left, top}, Color::White().WithAlpha(seen));
    // The whole line is already there in white; the sung color is drawn over it, cut off where the
    // singing has got to. Push and Pop keep the cut from the painting that follows on the same
    // canvas.
    canvas.Push();
    canvas.Clip(
        {left - 4, top - 20, 4 + width * SungShare(line, time, style), style.Size * 2 + 20});
    layout.Draw(canvas, {left, top}, _sung.Tint.WithAlpha(seen));
    canvas.Pop();
  }

  // The share of the line's width that has been sung. With pieces 60 and 40 wide, the first done
  // and the second half done, it is (60 + 20) / 100 = .8.
  static float SungShare(const SongLine& line, std::int32_t time, const TextStyle& style) {
    float whole = 0, sung = 0;
    for (const SongPiece& piece : line.Pieces) {
      const float width = TextLayout::Measure(std::string(piece.Text), style).X;
      const float from = piece.Marks[0], to = piece.Marks[piece.Marks.size() - 1];
      whole += width;
      // A piece that starts and ends at the same moment would divide by 0, so it counts as sung as
      // soon as its time has come.
      sung += width * (to > from ? Math::Clamp01((time - from) / (to - from)) : time >= from);
    }
    return whole > 0 ? sung / whole : 0;
  }

  const SongSheet& _sheet;
  const Paint _sung;
};

// Large figures where the singers count.
void Count(Brush& brush, const SongSheet& sheet, float seconds, Paint color) {
  for (const SongLine& line : sheet.Lines) {
    for (const SongPiece& piece : line.Pieces) {
      const std::string text(piece.Text);
      const std::size_t figure = text.find_first_of("321");
      // The limit is in bytes; it leaves out longer pieces that merely contain a figure.
      if (figure == text.npos || text.size() > 6) continue;
      const float age = seconds - piece.Marks[0] / 1000.f;
      if (age < 0 || age > .55f) continue;
      // The figure grows to 1.44 times its size in .55 seconds and fades from .3 on.
      const float grown = 1 + age * .8f, seen = 1 - Math::SmoothStep(.3f, .55f, age);
      brush.Ring(Middle, 150, 105 * grown, color.Faded(seen), 9);
      brush.Text(text.substr(figure, 1), Middle, 150, 190 * grown, White.Faded(seen));
    }
  }
}

void Title(Brush& brush, const SongSheet& sheet, float seconds) {
  // In during the upbeat, and out again after the song has begun.
  const float seen =
      Math::SmoothStep(-2.6f, -1.8f, seconds) * (1 - Math::SmoothStep(2.6f, 3.4f, seconds));
  if (seen <= 0) return;
  brush.Box(0, 0, Width, Height, Paint(0x0c0828).Faded(.45f * seen));
  brush.Text(std::string(sheet.Title), Middle, 160, 62, White.Faded(seen), Width * .9f);
  brush.Text(std::string(sheet.Singer), Middle, 222, 27, Paint(0xffe6a8).Faded(seen), Width * .8f);
}

using Scenery = void (*)(Brush& brush, const Moment& now);
// The names are those of ShowSong::Name. A new song needs its row here, because CommissionFilms
// takes the scenery that it finds without asking whether there is one.
constexpr std::pair<const char*, Scenery> Sceneries[] = {{"midnight_rocket", PaintRocket},
                                                         {"water_signal", PaintSignal},
                                                         {"carry_the_lanterns", PaintLanterns}};

void Shoot(Work& work, const ShowSong& song, Scenery paint) {
  constexpr int columns = 6, shown = 5;
  const SongSheet sheet = song.SheetIn(work);
  const Words words(sheet, song.Light);
  Conductor conductor(sheet);
  VideoWriter film(Width, Height, Rate, .5f);
  const int count = static_cast<int>(SecondsOf(sheet) * Rate);
  // One still for every five seconds and one for the start: 2048 pictures at 20 a second give 21
  // stills, in four rows of six.
  const int stills = count / (Rate * shown) + 1;
  // One canvas serves for all pictures, so a scenery must paint it from edge to edge, or the
  // picture before shows through.
  Painter canvas(Width, Height);
  Painter overview(columns * Width / 2, (stills + columns - 1) / columns * Height / 2);
  for (int i = 0; i < count; ++i) {
    // The film starts Upbeat seconds before the song, as the recording in ShowMusic does, so that
    // both run together.
    const float seconds = static_cast<float>(i) / Rate - Upbeat;
    Brush brush(canvas);
    // The order is that of the layers: figures over the scenery, then the words, and the title
    // above everything.
    paint(brush, conductor.MoveTo(seconds));
    Count(brush, sheet, seconds, song.Accent);
    words.Write(brush, seconds);
    Title(brush, sheet, seconds);
    const auto picture = canvas.ToTexture();
    film.AddPicture(*picture);
    if (i % (Rate * shown) != 0) continue;
    const int still = i / (Rate * shown);
    // Stills are half as large in both directions; number 7 goes to column 1, row 1, at 320 and
    // 180.
    overview.Draw(*picture, {float(still % columns * Width / 2),
                             float(still / columns * Height / 2), Width / 2, Height / 2});
  }
  work.Write(".films/" + song.Name + ".png", overview.ToTexture()->EncodePng());
  work.Write("LanternNight/show/" + song.Name + ".webm", film.Finish());
}

std::vector<Commission> CommissionFilms() {
  std::vector<Commission> works;
  for (const ShowSong& song : ShowSongs()) {
    const auto scenery =
        std::ranges::find(Sceneries, song.Name, [](auto& one) { return one.first; });
    works.emplace_back(
        "shows/" + song.Name + "/film",
        [&song, paint = scenery->second](Work& work) { Shoot(work, song, paint); },
        std::vector<std::string>{"songs/" + song.File},
        std::source_location::current().file_name());
  }
  return works;
}

const std::vector<Commission> films = CommissionFilms();

}  // namespace
}  // namespace Zorvan::Studio
