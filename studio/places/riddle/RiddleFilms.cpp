// The films with which Professor Hoo tells the riddle of a room.
#include "studio/films/ProfessorHoo.h"

namespace Zorvan::Studio {
namespace {

// One shot in the room: the eye goes through Eyes while the gaze goes through Targets. In both
// films below each list holds a start and an end.
struct View {
  std::vector<Vector3> Eyes, Targets;
  Caption Words;
};

// Sets the two views of the room between a greeting and a farewell that are the same for each
// room. Just the name, the room and the views differ, so a change here alters both films below.
Commission RiddleFilm(std::string name, const Location& room, const View& first,
                      const View& second) {
  const auto inRoom = [&](const View& view) {
    return Scene{.Place = room,
                 .Seconds = 4,
                 .Eyes = view.Eyes,
                 .Targets = view.Targets,
                 .FieldOfView = 46,
                 .Words = view.Words};
  };
  Scene welcome =
      HooSays({{-1.6f, 2.8f, 2.4f}, {-.9f, 2.9f, 3.2f}},
              {"ホーホー、よく来たね。", "HOO HOO! WELCOME, CLEVER ONE.", .1f, .2f, .1f});
  Scene farewell =
      HooSays({{0, 3.2f, 4.4f}, {0, 3.15f, 5}},
              {"わたしに聞いて、解いてごらん！", "ASK ME, AND FIND THE ANSWER!", .1f, .2f, .1f});
  // Assigned from right to left: the film fades in at its start and out at its end, and no fade is
  // set between its scenes.
  welcome.FadeIn = farewell.FadeOut = .6f;
  // Captures nothing, so it can still be run once this function has returned.
  const auto music = [](Dice& roll) {
    return HooMusic(roll, {"Uo Uo ai uiea", "aiea uoi eOa", "Oa ie uia eo A", "aea ie oUa iA"});
  };
  return MakeFilm(name, {welcome, inRoom(first), inRoom(second), farewell}, music,
                  {"films/professor"});
}

const Commission attic =
    RiddleFilm("riddle_attic", {"RiddleAttic", "riddle_attic", "day"},
               {{{1.2f, 1.7f, -1.6f}, {2.3f, 1.7f, 1.4f}},
                {{5.4f, 1.7f, -.2f}, {5.4f, 1.65f, 1}},
                {"時計が、ぜんぶ止まっている。", "ALL THE CLOCKS HAVE STOPPED.", .2f, .16f, .2f}},
               {{{-.6f, 1.5f, -3.6f}, {.2f, 1.9f, -1.8f}},
                {{0, 3, 6}, {0, 3.6f, 6}},
                {"時計屋が、にっこり笑って止めた。なぜ？",
                 "THE CLOCKMAKER STOPPED THEM, SMILING. WHY?", .2f, .16f, .2f}});

// In the second view the gaze rests on one point while the eye goes from z = -3.4 to 0, so the far
// end comes from 9.4 metres to 6.
const Commission cabin =
    RiddleFilm("riddle_cabin", {"RiddleCabin", "riddle_cabin", "day"},
               {{{1, 1.6f, -2.4f}, {1.9f, 1.5f, 1.4f}},
                {{3.6f, 1.2f, -3}, {3.6f, .8f, 3.2f}},
                {"この船は、ずっと前に沈んだ。", "THIS SHIP SANK LONG AGO.", .2f, .16f, .2f}},
               {{{.4f, 1.7f, -3.4f}, {-.2f, 1.9f, 0}},
                {{0, 1.9f, 6}, {0, 1.9f, 6}},
                {"嵐もなく、だれもぬれていない。ここはどこ？",
                 "NO STORM, AND NOBODY GOT WET. WHERE ARE WE?", .2f, .16f, .2f}});

}  // namespace
}  // namespace Zorvan::Studio
