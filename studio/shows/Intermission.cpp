// Between two sets the hall breathes: its own tune, a clock that counts down to the next song, and
// a cat that sweeps up the confetti.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/video/VideoWriter.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"
#include "studio/shows/LanternWall.h"
#include "studio/shows/Script.h"
#include "studio/shows/ShowSong.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;
using namespace StagePlan;

constexpr int Width = 640, Height = 360;
constexpr int FilmRate = 10;

// 65 gives "1:05" and 600 gives "10:00"; without the added zero, 65 would read "1:5".
std::string Digits(int seconds) {
  const std::string rest = std::to_string(seconds % 60);
  return std::to_string(seconds / 60) + ":" + (rest.size() < 2 ? "0" : "") + rest;
}

// Paints one whole picture from the time alone, keeping nothing from the picture before. The fade
// covers the full canvas first, which is what lets the caller reuse one canvas for the entire
// film.
void PaintClock(Brush& brush, float seconds, float left) {
  brush.Fade(0, 0, Width, Height, 0x241a60, 0x9c4890);
  // Started anew from the same word for each picture: a lantern keeps its depth and place from
  // picture to picture only while the throws come in the same order. A throw added inside the loop
  // shifts the lanterns after it.
  Dice dice("foyer");
  for (int i = 0; i < 34; ++i) {
    const float depth = dice(.3f, 1), x = dice(0, Width) + Sin(seconds * 24 + i * 40) * 12;
    // Wraps y within -30 to 390, so that a lantern jumps from one end to the other beyond the
    // edges of the 360 high picture. At depth 1 it moves 13 a second and needs about 32 seconds
    // for a round; smaller ones are slower and so seem farther away.
    const float y = Math::Repeat(dice(0, 420) - seconds * 13 * depth, 420) - 30;
    const Paint paper = i % 3 ? Paint(0xffb058) : Paint(0xff7c68);
    brush.Oval(x, y, 22 * depth, 27 * depth, paper.Faded(.2f));
    brush.Oval(x, y, 12 * depth, 16 * depth, paper.Faded(.9f));
  }
  brush.Text("つぎの曲まで", Width / 2, 92, 34, White);
  // The cast cuts off the fraction: 59.9 seconds left reads 0:59, and the last second reads 0:00.
  brush.Text(Digits(static_cast<int>(left)), Width / 2, 186, 128, 0xfff0b8);
  brush.Text("THE NEXT SONG BEGINS SOON", Width / 2, 282, 22, 0xffd0e4);
  brush.Box(100, 312, 440, 8, Paint(0x1c1238).Faded(.5f), 4);
  // The sum of both times is the whole length, so halfway through the bar is 220 of 440 wide. At
  // the very start it is kept at 8, as wide as it is high.
  brush.Box(100, 312, std::max(8.f, 440 * seconds / (seconds + left)), 8, 0xffc860, 4);
}

// Slowly from frame to frame of the quietest pattern.
std::string Glimmering(float length) {
  constexpr float step = .6f;
  CurveText steps;
  float last = 0;
  for (int i = 0; i * step < length; ++i) {
    // Two keys a step make a staircase: the old value is held up to the step, and the new one
    // follows .002 seconds later. With one key a step the picture would slide sideways between its
    // frames. At i = 1 the keys are .6 with 0 and .602 with 1/32.
    steps.Key(i * step, last);
    // The remainder keeps the offset within the first eight of 32 frames, which are Glimmer; at i
    // = 8 it is back at 0.
    last = static_cast<float>(i % LanternWall::FramesOfAPattern) / LanternWall::Frames;
    steps.Key(i * step + .002f, last);
  }
  return steps.Keys;
}

const Commission foyer(
    "shows/intermission",
    [](Work& work) {
      const float length = IntermissionIn(work);
      const std::string path = "LanternNight/show/intermission";
      VideoWriter film(Width, Height, FilmRate, .5f);
      Painter canvas(Width, Height);
      // The last picture lies before the end, so the time left stays above zero: 30 seconds make
      // 300 pictures, the last one at 29.9.
      for (int i = 0; i < static_cast<int>(length * FilmRate); ++i) {
        const float seconds = static_cast<float>(i) / FilmRate;
        Brush brush(canvas);
        PaintClock(brush, seconds, length - seconds);
        film.AddPicture(*canvas.ToTexture());
      }
      work.Write(path + ".webm", film.Finish());

      // One clip line shared by the tracks below, so that they all start at 0 and last as long as
      // the film.
      const std::string whole = "  clip at=0 length=" + Text(length);
      // The heads and the wall borrow files of the song carry_the_lanterns: its lights_wave move
      // and its picture of dots. If that song gets another name, these paths and the one in the
      // thing below have to follow. The targets are names of objects in that thing.
      work.Write(path + ".timeline",
                 "set length=" + Text(length) + "\nsound Music target=.\n" + whole +
                     " sound=@show/intermission.ogg loop=true\n" +
                     "motion Sweeper target=cat/figure\n" + whole +
                     " motion=@motion/sweep.anim loop=true\nmotion Heads target=rig\n" + whole +
                     " motion=@show/carry_the_lanterns.anim#lights_wave loop=true\n" +
                     "material Wall target=wall/lanterns\n" + whole +
                     " _Offset=" + Glimmering(length) + "\nvalues Rig target=rig/back\n" + whole +
                     " VolumetricLightGroupController.intensityMultiply=0.7 "
                     "VolumetricLightGroupController.color=#ffb070\n" +
                     "values Front target=rig/front\n" + whole +
                     " VolumetricLightGroupController.intensityMultiply=0\n" +
                     "values Floor target=rig/floor\n" + whole +
                     " VolumetricLightGroupController.intensityMultiply=0.5 "
                     "VolumetricLightGroupController.color=#ff88b8\n");
      // The screen is placed by its centre, hence half its height on top of its foot. The text
      // continues the "at=0," below, so it holds y and z.
      const std::string screen =
          Text(ScreenFoot + ScreenHeight / 2) + "," + Text(HalfLength - .44f);
      work.Write(path + ".thing", R"(TimelinePlayer timeline=@show/intermission.timeline play=false
AudioEmitter spatialBlend=0
PerformanceController audioSource=. musicalProgram=.
StageFilm film=@show/intermission.webm screen=screen videoPlayer=screen programme=.
object screen at=0,)" + screen + " scale=" +
                                      Text(ScreenWidth) + "," + Text(ScreenHeight) + R"(,1
  MeshRenderer shape=quad shader=Unlit shadows=off
    material _Glow=0.3
  VideoPlayer
object cat at=1.2,1.01,6.4 turn=0,150,0
  BlobShadow radius=0.42
  object figure model=avatar/allinone/cat.glb
    node hand_attach_R
      object broom model=avatar/handheld/broom.glb
object rig thing=show/rig.thing
object wall model=show/lantern_wall.glb
  node lanterns
    set MeshRenderer shadows=off
      material _MainTex=@show/carry_the_lanterns_wall.png
object motes at=0,0.5,-2
  ParticleSystem isAdditive=true prewarm=true emissionRate=7 shape=box boxSize=20,0.2,18 startLifetime=12,16 startSpeed=0.25,0.5 startSize=0.12,0.34 startColor=#ffb060,#ff9070,#ffd890 colorOverLifetime=#ffffff00,#ffffff,#ffffff,#ffffff00
object glow at=0,4.5,5
  Light range=10 intensity=0.9 tint=#ffd8b0
)");
    },
    Scores());

}  // namespace
}  // namespace Zorvan::Studio
