#include "engine/core/SceneManager.h"
#include "engine/video/VideoPlayer.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/Tour.h"

namespace Zorvan {

void Films(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio, 17);
  mio.StandAt({0.6f, 0, -2}, 180);
  const auto showAt = [&](double seconds, std::string_view picture) {
    mio.Until(
        [&] {
          const auto players = App::Current().Scenes().FindAll<VideoPlayer>();
          return !players.empty() && players.front()->Time() >= seconds;
        },
        "the film", 60);
    tour.Show(picture);
  };
  showAt(5, "a-film-on-the-tower");
  showAt(11.4, "the-film-is-at-the-river");
  Turn(mio);
  showAt(21, "the-film-turned");
  Turn(mio);

  // What hangs on the roof and floats above the fountain changes with the week.
  mio.StandAt({0.6f, 0, -3}, 0);
  for (const char* week : {"flowers", "lanterns", "music", "stars"}) {
    mio.Step(4);
    tour.Show(std::string("the-week-of-") + week);
    tour.Out().SetTime(tour.Out().Now().ToLocal().AddDays(7));
  }
}

}  // namespace Zorvan
