// Puts the songs on: for each the thing "show/<song>" and its timeline, in which everything falls
// on the beat.
#include <algorithm>

#include "engine/model/Glb.h"
#include "studio/kit/Kit.h"
#include "studio/shows/LanternWall.h"
#include "studio/shows/LightRig.h"
#include "studio/shows/Script.h"
#include "studio/shows/ShowSong.h"
#include "studio/shows/StagePlan.h"

namespace Zorvan::Studio {
namespace {

using namespace StagePlan;

// The dances melt into each other for so long.
constexpr float Blend = .3f;
// So that the last row sees them too.
constexpr float LargerThanLife = 1.28f;

std::string Hex(Paint paint) {
  return "#" + paint.Tint.ToHex();
}

std::string Place(Vector3 at) {
  return Text(at.X) + "," + Text(at.Y) + "," + Text(at.Z);
}

// The hall itself takes no live lights, which would be dear; its air changes colour.
Vector3 Tinged(Vector3 air, Paint paint, float power) {
  // Squaring deepens the tint, since weak channels lose most: .9 becomes .81, but .3 only .09. At
  // full power the air goes 55 % of the way to that colour, in a verse with its .38 about 21 %.
  const Vector3 light{paint.Tint.R, paint.Tint.G, paint.Tint.B};
  return Vector3::Lerp(air, Vector3::Scale(light, light) * .34f, .55f * power);
}

// A section of a song, in seconds of its programme.
struct Stretch {
  // The tables `powers`, `moves` and `patterns` are read by this name with at(), which throws
  // std::out_of_range for a name they lack. A new kind of section therefore needs an entry in all
  // three.
  std::string Name;
  // Both count from the start of the programme and so include the Upbeat. The To of one stretch is
  // the From of the next.
  float From, To;
  // How much light there is, from 0 to 1.
  float Power;
  // On the same clock as From. A beat that falls right on To is not here but in the next stretch.
  std::vector<float> Beats;
};

// The sheet counts in milliseconds of the song. A section lasts until the next begins, the last
// one until sheet.Length, so they must be in order of time. With sections at 0 and 8000, a beat at
// 8000 belongs to the second and comes at Upbeat + 8 seconds.
std::vector<Stretch> StretchesOf(const SongSheet& sheet) {
  static const std::map<std::string, float> powers{{"intro", .6f}, {"verse", .38f}, {"bridge", .6f},
                                                   {"chorus", 1},  {"solo", .85f},  {"break", .3f},
                                                   {"outro", 1},   {"end", .8f}};
  std::vector<Stretch> stretches;
  for (std::size_t i = 0; i < sheet.Sections.size(); ++i) {
    const SongSection& section = sheet.Sections[i];
    const std::int32_t end =
        i + 1 < sheet.Sections.size() ? sheet.Sections[i + 1].At : sheet.Length;
    Stretch stretch{section.Name, Upbeat + section.At / 1000.f, Upbeat + end / 1000.f,
                    powers.at(section.Name)};
    for (const std::int32_t beat : sheet.Beats) {
      if (beat >= section.At && beat < end) stretch.Beats.push_back(Upbeat + beat / 1000.f);
    }
    stretches.push_back(std::move(stretch));
  }
  return stretches;
}

// Writes the two texts of one song: Thing lists the objects, and Timeline the tracks that drive
// them. The two meet only by name, so an object such as "lasers" or "wall" that is renamed in one
// must be renamed in the other. The methods behind Timeline append to _text, while those behind
// Thing return what they write.
class Programme {
 public:
  // Keeps references to the song and the sheet, so both must outlive it. The first and last
  // stretch and the first tempo are taken without a check, so a sheet needs at least one section
  // and one tempo.
  Programme(const ShowSong& song, const SongSheet& sheet)
      : _song(song), _sheet(sheet), _stretches(StretchesOf(sheet)), _length(SecondsOf(sheet)) {}

  std::string Timeline() {
    // Assigned, not appended, so a second call starts afresh. From here on a clip belongs to the
    // track written last, so each method has to open a track before it adds clips.
    _text = "set length=" + Text(_length) + "\n";
    Track("sound Music target=.");
    Clip(0, _length, "sound=@show/" + _song.Name + ".ogg");
    Track("liveEmote CallAndResponse");
    // Calls are timed in seconds of the song, hence the Upbeat.
    for (const ShowSong::Call& call : _song.Calls) Clip(Upbeat + call.At, call.Length);
    if (_song.OpensTheRoof) OpenTheRoof();
    Dance();
    Illuminate();
    MoveTheLights();
    LightTheWall();
    Lasers();
    Surprises();
    return _text;
  }

  std::string Thing() const {
    const std::string file = "show/" + _song.Name;
    // Indentation makes the tree, so the raw strings must keep their spaces. The lights left,
    // right and crowd have no intensity here; Wash and Illuminate bring them up through the
    // timeline.
    std::string text =
        "TimelinePlayer timeline=@" + file + ".timeline play=false\n" +
        "AudioEmitter spatialBlend=0\n" + "PerformanceController audioSource=. musicalProgram=.\n" +
        "LumbrelStageBindings playableDirector=.\n" + "StageFilm film=@" + file +
        ".webm screen=screen videoPlayer=screen programme=.\n" +
        "FFTHelper audioSource=. power=1.4\n" +
        "BackinghamController playableDir=. fft=. lyricEffect=letters lyricObject=@" + file +
        "_glyphs.data emitters=letterLeft;letterRight\n" + R"(object air
  Environment mood=room sky=night sunLight=0,0,0 skyLight=0.15,0.13,0.36 groundLight=0.18,0.1,0.24 shadowReach=0 lamps=0.4 glow=0.9 bloom=0.9 fogDensity=0 isNight=true
object rig thing=show/rig.thing
object key at=0,4.6,7.4
  Light range=12 intensity=1 tint=#fff0e0 cullingMask=Player
object left at=-5.5,3.2,10
  Light range=9 intensity=0 cullingMask=Player
object right at=5.5,3.2,10
  Light range=9 intensity=0 cullingMask=Player
object crowd at=0,5.5,-2.5
  Light range=12 intensity=0 cullingMask=Player
object pools at=0,0.04,-3
  Afloat height=0 turnSeconds=40
  object lights model=show/pools.glb
)";
    // The position is the middle of the quad, so half the height is added to the foot: a foot at 3
    // and a height of 4 would put it at 5.
    text += "object screen at=0," + Text(ScreenFoot + ScreenHeight / 2) + "," +
            Text(HalfLength - .44f) + " scale=" + Text(ScreenWidth) + "," + Text(ScreenHeight) +
            ",1\n  MeshRenderer shape=quad shader=Unlit shadows=off\n    material _Glow=0.3\n"
            "  VideoPlayer\n";
    // The model of the wall is the same for each song and only the picture differs. LightTheWall
    // chooses the frame by shifting _Offset.
    text +=
        "object wall model=show/lantern_wall.glb\n  node lanterns\n    set MeshRenderer "
        "shadows=off\n      material _MainTex=@" +
        file + "_wall.png\n";
    for (const Part& part : _song.Cast) text += Performer(part);
    if (_song.HasCrystal) text += CrystalThing();
    return text + LetterThing() + LaserThing() + ConfettiThing();
  }

 private:
  // --- What stands on the stage.

  static std::string Performer(const Part& part) {
    const Vector3 at = part.At + Vector3{0, StageHeight + .01f, StageFront};
    // Objects one inside another keep the movements apart: the outer one takes the pace, the spot
    // holds the place on the stage, and the figure dances. The shadow hangs on the spot, so it
    // follows the pace but not the dance.
    std::string text = "object " + part.Star + "\n  object spot at=" + Place(at) +
                       " turn=0,180,0 layer=Player scale=" + Text(LargerThanLife) +
                       "\n    BlobShadow radius=0.42\n    object figure model=show/" + part.Star +
                       ".glb\n";
    // Each text begins with the name of a node, which completes the "node " put before it below,
    // and carries the indentation of the object inside. Whoever holds neither gets no such lines.
    const char* prop =
        part.Holding == Acting::Holds::Microphone
            ? "hand_attach_R\n        object microphone model=emote/hand_microphone.glb\n"
        : part.Holding == Acting::Holds::Lantern
            ? "hand_attach_L\n        object lantern model=avatar/handheld/lantern.glb\n"
            : nullptr;
    return prop ? text + "      node " + prop : text;
  }

  // The title rises on both sides of the stage, letter by letter.
  std::string LetterThing() const {
    // Above 100 beats a minute a letter comes on every second beat, else on each. At 120 this
    // makes 1 s between letters, a lifetime of 6 s and a rise of 1; at 90 it makes 0.6667 s, 4 s
    // and 1.5. Rise times interval is 1 at any tempo, the same as letterSize.
    const float tempo = _sheet.Tempos[0].BeatsPerMinute, beats = tempo > 100 ? 2 : 1;
    return "object letters active=false\n  LyricEffect glyphs=@show/" + _song.Name +
           "_glyphs.png grid=8,4 letterSize=1 secondsBetween=" + Text(beats * 60 / tempo) +
           " lifetime=" + Text(beats * 360 / tempo) + " rise=" + Text(tempo / beats / 60) + R"(
object letterLeft at=-5.6,1.5,7.2
object letterRight at=5.6,1.5,7.2
)";
  }

  // Two lasers meet in a crystal over the stage, which scatters them over the hall.
  static std::string CrystalThing() {
    std::string text = R"(object crystal active=false
  CrystalLazerGroup crystal=stone crystalRenderer=stone enterLazer=enter releaseLazer=release hsvShift=0,0,0 releaseHsvShift=0.35,0,0 rotatePower=0,9,0 movePower=0,0.35,0 animSpeed=8
  object stone at=0,8.1,8 model=show/crystal.glb
    SphereCollider radius=0.5
  object enter
    LazerGroupController lazerUnitPref=@show/laser.thing lookAtTarget=stone isRotTagetDefault=false bandTarget=0 lazerAnchors=enterLeft;enterRight defaultColor=#fff0b0
      curve keys=0,1
    object enterLeft at=-8.6,5.2,8
    object enterRight at=8.6,5.2,8
  object release at=0,8.1,8
    LazerGroupController lazerUnitPref=@show/laser.thing bandTarget=0.2 lineNumTarget=3 localRotateY=pingPong,25 lazerAnchors=)";
    // The names have to follow "lazerAnchors=" on its line, while the objects come after the
    // curve, so one loop fills two strings. The rays stand 60 degrees apart and tilt by 32 and 16
    // in turn: ray3 gets turn=16,180,0.
    std::string anchors;
    for (int i = 0; i < 6; ++i) {
      const std::string name = "ray" + std::to_string(i);
      text += (i ? ";" : "") + name;
      anchors +=
          "    object " + name + " turn=" + Text(i % 2 ? 16 : 32) + "," + Text(i * 60) + ",0\n";
    }
    return text + " defaultColor=#b0fff0\n      curve keys=0,1\n" + anchors;
  }

  static std::string LaserThing() {
    std::string text = "object lasers active=false\n";
    // The two groups mirror each other: the sign of `side` flips the x position, the swing and the
    // 26 degrees by which they turn away from 180.
    for (const float side : {-1.f, 1.f}) {
      const std::string name = side < 0 ? "lasersLeft" : "lasersRight";
      text += "  object " + name +
              "\n    LazerGroupController lazerUnitPref=@show/laser.thing "
              "defautScale=44 animSpeed=4 lineNumTarget=5 bandTarget=0.34 alphaAnim=0.5 "
              "bandAnim=0.8 localRotateX=pingPong,16 localRotateY=pingPong,";
      text += Text(side * 20) + " lazerAnchors=";
      for (int i = 0; i < 3; ++i) text += (i ? ";" : "") + name + std::to_string(i);
      text += "\n      curve keys=0,0.2;0.25,1;0.5,0.2;0.75,1;1,0.2\n";
      for (int i = 0; i < 3; ++i) {
        // Each laser sits lower and nearer the middle than the one before and tilts further. On
        // the right they are at x 8.3, 8.1 and 7.9 and y 7.6, 6.1 and 4.6, with tilts of -5, -15
        // and -25.
        text += "    object " + name + std::to_string(i) +
                " at=" + Place({side * (8.3f - i * .2f), 7.6f - i * 1.5f, 8.6f}) +
                " turn=" + Text(-5.f - i * 10) + "," + Text(180 + side * 26) + ",0\n";
      }
    }
    return text;
  }

  std::string ConfettiThing() const {
    // Shared by the cannons and the shower. The last colour has an alpha of 00, so the pieces fade
    // out instead of vanishing at once.
    const std::string look =
        "picture=confetti gravity=0.22 drag=1.5 flutter=0.8 startSize=0.09,0.2 "
        "startRotation=0,360 spin=-260,260 startColor=" +
        Hex(_song.Light) + "," + Hex(_song.Accent) +
        ",#ffd23c,#ffffff,#7c6cf0 colorOverLifetime=#ffffff,#ffffff,#ffffff,#ffffff00";
    std::string text = "object confetti active=false\n";
    for (const float side : {-1.f, 1.f}) {
      text += "  object cannon at=" + Place({side * 7, 1.2f, 7.6f}) + " turn=-34,0," +
              Text(side * 16) +
              "\n    ParticleSystem loop=false duration=1 emissionRate=0 "
              "bursts=0,170,170 shape=cone radius=0.2 coneAngle=20 startLifetime=5,8 "
              "startSpeed=9,17 " +
              look + "\n";
    }
    // The shower stands outside of "confetti", since Surprises switches the two at different
    // times.
    return text +
           "object shower active=false at=0,9,-1\n  ParticleSystem duration=60 "
           "emissionRate=42 shape=box boxSize=18,0.5,14 startLifetime=7,9 startSpeed=0,0.4 " +
           look + "\n";
  }

  // --- When it does what.

  void Track(const std::string& line) { _text += line + "\n"; }
  void Clip(float at, float length, const std::string& values = {}) {
    _text += "  clip at=" + Text(at) + " length=" + Text(length) + (values.empty() ? "" : " ") +
             values + "\n";
  }

  // The hall closes by itself when the song is over.
  void OpenTheRoof() {
    // The first root is on until the last chorus, the other from then on. The second clip ends at
    // _length + 1, a second past the programme, so it does not run out before the song is over:
    // with a length of 200 and an opening at 150 it lasts 51.
    const float opening = _stretches[LastChorus()].From;
    Track("activation LiveHouseRootTrack");
    Clip(0, opening);
    Track("activation CityRootTrack");
    Clip(opening, _length + 1 - opening);
  }

  // Without a chorus this gives 0, the first stretch, so callers can use the result as an index as
  // long as there is a stretch.
  std::size_t LastChorus() const {
    std::size_t last = 0;
    for (std::size_t i = 0; i < _stretches.size(); ++i) {
      if (_stretches[i].Name == "chorus") last = i;
    }
    return last;
  }

  void Dance() {
    const std::string file = "motion=@show/" + _song.Name + ".anim#";
    for (const Part& part : _song.Cast) {
      const auto dance = [&](float from, float to, const std::string& name) {
        // Each dance runs on for Blend seconds into the next, which gives the two an overlap to
        // melt in: a stretch from 10 to 18 makes a clip at=10 length=8.3.
        Clip(from, to - from + Blend, file + DancedBy(part, name) + " loop=true");
      };
      const std::string target = " target=" + part.Star + "/spot/figure";
      Track("motion " + part.Star + "Pace target=" + part.Star);
      Clip(0, _length, file + "pace_" + part.Star);
      Track("motion " + part.Star + target);
      // The stretches do not fill the whole programme: "ready" covers the time before the first,
      // and "finale" below the time after the last.
      dance(0, _stretches.front().From, "ready");
      for (const Stretch& stretch : _stretches) {
        dance(stretch.From, stretch.To, DanceOf(_song, stretch.Name));
      }
      dance(_stretches.back().To, _length, "finale");
      // The lips are one more track on the same figure and play along with the dance.
      if (!part.Sings) continue;
      Track("motion " + part.Star + "Lips" + target);
      Clip(0, _length, file + "lips");
    }
  }

  void Illuminate() {
    // Each curve goes into one clip that starts at 0, so its keys are in programme time. They are
    // added in order of time: the dim start, the stretches, then the end.
    CurveText lamps, key, crowd, beams;
    lamps.Key(0, .35f), key.Key(0, .25f), crowd.Key(0, 0), beams.Key(0, 0);
    for (const Stretch& stretch : _stretches) {
      // At 120 beats a minute a beat lasts 60 / 120 = 0.5 s. Only the first tempo counts, even if
      // the sheet has more.
      const float power = stretch.Power, beat = 60 / _sheet.Tempos[0].BeatsPerMinute;
      std::vector<float> bars;
      for (std::size_t i = 0; i < stretch.Beats.size(); i += 2) bars.push_back(stretch.Beats[i]);
      // In a chorus the lamps jump to .6 and sink to .32 within 1.6 beats. These pulses are two
      // beats apart, and Pulses sets a key .04 s ahead of each, so a longer fall could put keys
      // out of order. The beams pulse on each beat and therefore fall in .8.
      lamps.Pulses(bars, .25f + .35f * power, .2f + .12f * power, beat * 1.6f);
      key.Key(stretch.From - .05f, 1.4f).Key(stretch.From, 1.8f + .9f * power);
      // The square holds the light on the crowd back in quiet sections: a power of .38 gives a
      // peak of about .22, a power of 1 gives 1.5.
      crowd.Pulses(bars, power * power * 1.5f, power * power * .35f, beat * 1.7f);
      beams.Pulses(stretch.Beats, .35f + 1.1f * power, .3f + .45f * power, beat * .8f);
    }
    const float end = _stretches.back().To;
    lamps.Key(end, .5f), key.Key(end, 1.8f), crowd.Key(end, .5f);
    beams.Key(end, .7f).Key(_length - .2f, 0);

    Track("values Air target=air");
    Clip(0, _length, "Environment.lamps=" + lamps.Keys);
    Track("values Mood target=air");
    for (std::size_t i = 0; i < _stretches.size(); ++i) {
      const Stretch& stretch = _stretches[i];
      // Sky and ground swap the two colours at each section; the first has the accent above.
      const Paint above = i % 2 ? _song.Light : _song.Accent,
                  below = i % 2 ? _song.Accent : _song.Light;
      Clip(
          stretch.From, stretch.To - stretch.From,
          "Environment.skyLight=" + Place(Tinged({.15f, .13f, .36f}, above, stretch.Power)) +
              " Environment.groundLight=" + Place(Tinged({.18f, .1f, .24f}, below, stretch.Power)));
    }
    Track("values Key target=key");
    Clip(0, _length, "Light.intensity=" + key.Keys);
    Wash("left", true);
    Wash("right", false);
    Track("values Crowd target=crowd");
    Clip(0, _length, "Light.intensity=" + crowd.Keys + " Light.tint=" + Hex(_song.Accent));
    Track("material Pools target=pools/lights/body");
    for (std::size_t i = 0; i < _stretches.size(); ++i) {
      const Stretch& stretch = _stretches[i];
      const Paint colour = i % 2 ? _song.Accent : _song.Light;
      // Starts from black, and the amount of colour grows with the power: .3 + .6 * .38 = .528 in
      // a verse, .9 in a chorus.
      Clip(stretch.From, stretch.To - stretch.From,
           "_Color=" + Hex(Paint(0x000000).Mixed(colour, .3f + .6f * stretch.Power)));
    }
    for (const LightRig::Group& group : LightRig::Groups) {
      Track(std::string("values ") + group.Name + " target=rig/" + group.Name);
      Clip(0, _length, "VolumetricLightGroupController.intensityMultiply=" + beams.Keys);
    }
  }

  // The two sides of the stage change their colours with the sections.
  void Wash(const std::string& name, bool begins) {
    const float beat = 60 / _sheet.Tempos[0].BeatsPerMinute;
    Track("values " + name + " target=" + name);
    Clip(0, _stretches.front().From, "Light.intensity=0");
    for (std::size_t i = 0; i < _stretches.size(); ++i) {
      const Stretch& stretch = _stretches[i];
      CurveText pulse;
      for (const float at : stretch.Beats) {
        // Keys count from the start of their clip, and here each stretch has its own, so From is
        // taken off: a beat at 12.5 in a stretch from 10 gets its key at 2.5.
        pulse.Key(at - stretch.From, .5f + 1.3f * stretch.Power)
            .Key(at - stretch.From + beat * .8f, .3f + .5f * stretch.Power);
      }
      // With `begins` the side starts in _song.Light, without it in the accent, and both change at
      // each section, so the two sides always get different ones.
      Clip(stretch.From, stretch.To - stretch.From,
           "Light.intensity=" + pulse.Keys +
               " Light.tint=" + Hex((i % 2 == 0) == begins ? _song.Light : _song.Accent));
    }
  }

  void MoveTheLights() {
    static const std::map<std::string, const char*> moves{
        {"intro", "fan"},  {"verse", "stage"}, {"bridge", "fan"}, {"chorus", "wave"},
        {"solo", "cross"}, {"break", "stage"}, {"outro", "wave"}, {"end", "fan"}};
    Track("motion Heads target=rig");
    for (const Stretch& stretch : _stretches) {
      Clip(stretch.From - (stretch.From == _stretches[0].From ? Upbeat : 0),
           stretch.To - stretch.From + 2 * Blend,
           "motion=@show/" + _song.Name + ".anim#lights_" + moves.at(stretch.Name) + " loop=true");
    }
    for (const LightRig::Group& group : LightRig::Groups) {
      Track(std::string("values ") + group.Name + "Colour target=rig/" + group.Name);
      for (std::size_t i = 0; i < _stretches.size(); ++i) {
        // The front group starts in _song.Light and the others in the accent; they swap at each
        // section.
        const bool isFront = std::string(group.Name) == "front";
        const Paint color = (i % 2 == 0) == isFront ? _song.Light : _song.Accent;
        // The first clip starts at 0 instead of at its section, so the beams have their colour
        // during the upbeat too.
        Clip(i == 0 ? 0 : _stretches[i].From, _stretches[i].To - (i == 0 ? 0 : _stretches[i].From),
             "VolumetricLightGroupController.color=" + Hex(color));
      }
    }
  }

  // A frame for each beat, and two when it gets loud.
  void LightTheWall() {
    static const std::map<std::string, LanternWall::Pattern> patterns{
        {"intro", LanternWall::Rise},    {"verse", LanternWall::Glimmer},
        {"bridge", LanternWall::Rise},   {"chorus", LanternWall::Ripple},
        {"solo", LanternWall::Chequer},  {"break", LanternWall::Glimmer},
        {"outro", LanternWall::Chequer}, {"end", LanternWall::Ripple}};
    // Half a beat in seconds: 0.25 at 120 beats a minute.
    const float half = 30 / _sheet.Tempos[0].BeatsPerMinute;
    CurveText steps;
    int count = 0;
    float last = 0;
    const auto show = [&](float at, LanternWall::Pattern pattern) {
      // The frames of a pattern lie together. If a pattern had 8, then pattern 2 with a count of
      // 11 would give 2 * 8 + 3 = 19. The count runs on across sections, so a new pattern need not
      // begin with its first frame.
      const int frame =
          pattern * LanternWall::FramesOfAPattern + count++ % LanternWall::FramesOfAPattern;
      // Repeats the old offset just before the new one, so the picture jumps within .002 s instead
      // of sliding all the way from beat to beat. It needs the old `last`, which the next line
      // overwrites.
      steps.Key(at - .002f, last);
      steps.Key(at, last = static_cast<float>(frame) / LanternWall::Frames);
    };
    for (const Stretch& stretch : _stretches) {
      for (const float beat : stretch.Beats) {
        show(beat, patterns.at(stretch.Name));
        // Only verse and break have a power below this and keep to one frame for each beat.
        if (stretch.Power > .5f) show(beat + half, patterns.at(stretch.Name));
      }
    }
    Track("material Wall target=wall/lanterns");
    Clip(0, _length, "_Offset=" + steps.Keys);
  }

  void Lasers() {
    Track("activation Lasers target=lasers");
    for (const Stretch& stretch : _stretches) {
      // Chorus, solo and outro pass. The solo lies right on the limit, so a slightly lower value
      // in `powers` would switch its lasers off.
      if (stretch.Power >= .85f) Clip(stretch.From, stretch.To - stretch.From);
    }
    for (const char* side : {"lasersLeft", "lasersRight"}) {
      Track(std::string("values ") + side + " target=lasers/" + side);
      for (std::size_t i = 0; i < _stretches.size(); ++i) {
        const Stretch& stretch = _stretches[i];
        const bool isLeft = std::string(side) == "lasersLeft";
        // The left lasers start in the accent, where the left light in Wash starts in _song.Light,
        // so each side shows both colours. These clips cover quiet sections too, though the lasers
        // are off then.
        Clip(stretch.From, stretch.To - stretch.From,
             "LazerGroupController.defaultColor=" +
                 Hex(i % 2 == isLeft ? _song.Light : _song.Accent));
      }
    }
  }

  void Surprises() {
    const Stretch& chorus = _stretches[LastChorus()];
    Track("activation Confetti target=confetti");
    // A piece from a cannon lives up to 8 s and the system runs for 1, so 9 s let the pieces end
    // by themselves.
    Clip(chorus.From, 9);
    Clip(_stretches.back().From, _length - _stretches.back().From);
    Track("activation Letters target=letters");
    for (const Stretch& stretch : _stretches) {
      // Two seconds more than the chorus, so that letters still rising do not vanish at its very
      // end.
      if (stretch.Name == "chorus") Clip(stretch.From, stretch.To - stretch.From + 2);
    }
    if (_song.HasCrystal) {
      Track("activation Crystal target=crystal");
      for (const Stretch& stretch : _stretches) {
        // The section "end" has a power of exactly .8 and stays out, which leaves the same three
        // as for the lasers.
        if (stretch.Power > .8f) Clip(stretch.From, stretch.To - stretch.From);
      }
    }
    Track("activation Shower target=shower");
    // From four seconds into the last chorus to the end of the programme.
    Clip(chorus.From + 4, _length - chorus.From - 4);
  }

  const ShowSong& _song;
  const SongSheet& _sheet;
  const std::vector<Stretch> _stretches;
  const float _length;
  std::string _text;
};

std::vector<Commission> CommissionProgrammes() {
  std::vector<Commission> works;
  for (const ShowSong& song : ShowSongs()) {
    // The song is captured by reference and read when the work runs, so the list that ShowSongs
    // gives has to stay alive and in place until then.
    const auto put = [&song](Work& work) {
      const SongSheet sheet = song.SheetIn(work);
      Programme programme(song, sheet);
      const std::string path = "LanternNight/show/" + song.Name;
      work.Write(path + ".timeline", programme.Timeline());
      work.Write(path + ".thing", programme.Thing());
    };
    // The file name is passed outright: a default argument of source_location::current() would be
    // evaluated inside emplace_back and name a library header.
    works.emplace_back("shows/" + song.Name, put, std::vector<std::string>{"songs/" + song.File},
                       std::source_location::current().file_name());
  }
  return works;
}

const std::vector<Commission> programmes = CommissionProgrammes();

// Files that the songs share, so they are written once; Programme::Thing and its helpers refer to
// them by these names.
const Commission rig("shows/rig", [](Work& work) {
  work.Write("LanternNight/show/rig.thing", LightRig::Thing());
  work.Write("LanternNight/show/pools.glb", WriteGlb(LightRig::Pools()));
  work.Write("LanternNight/show/laser.thing",
             R"(LazerUnit meshRenderer=light lazerSurfaceTrans=light lazerRig=rig
object rig
  object light
    MeshRenderer shape=beam shader=Beam shadows=off
      material _Width=0.035 _WidthOuter=0.05 _Haze=0.07 _Glow=0.7
)");
});

}  // namespace
}  // namespace Zorvan::Studio
