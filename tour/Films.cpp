/*
 * Shows the films and changing decorations of the city: the film on the tower at chosen seconds,
 * the plaza in four successive weeks, and a television in Mio's room. AwaitFilm times the pictures
 * of films, while the decorations follow the clock that Films moves on. The room comes last, as
 * WatchTelevision takes Mio home.
 */
#include "app/avatar/character/CharacterBase.h"
#include "app/room/RoomSceneBase.h"
#include "app/room/build/CharacterRoomBuilder.h"
#include "app/room/build/CharacterRoomController.h"
#include "engine/core/SceneManager.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/FilmSteps.h"
#include "tour/HomeSteps.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {

// On the floor beside whoever has just come home and looks at us.
void WatchTelevision(Tour& tour, Visitor& visitor) {
  constexpr std::int32_t Television = 6041;
  GoHome(visitor);
  // The television is built straight into the room's root, so she does not have to own or place
  // it.
  const auto builder = std::make_shared<CharacterRoomBuilder>();
  const auto set = visitor.Await([&] {
    return builder->CreateInteriorObjectAsync(
        App::Current().Scenes().FindFirst<RoomSceneBase>()->Room()->Root,
        {Television, "television", {}, {}});
  });
  const SceneObject& player = *visitor.Player()->Owner();
  // The offset is turned with the player, so the set stands to her side and a little behind
  // whichever way she looks. Unturned at (1, 0, 1), she gets it at (0.28, 0, 0.5).
  const Vector3 beside = player.Rotation() * Vector3{-.72f, 0, -.5f};
  set->Owner()->SetPosition(visitor.Position() + beside);
  // Twelve degrees off her own direction, about the upright axis.
  set->Owner()->SetRotation(player.Rotation() * Quaternion::FromEuler({0, 12, 0}));
  AwaitFilm(visitor, 5);
  tour.Show("television-at-home");
}

}  // namespace

void Films(Tour& tour) {
  Visitor& mio = tour.Arrive(10101, Mio, 17);
  mio.StandAt({0.6f, 0, -2}, 180);
  // AwaitFilm is content with a film that is already past the second, so the times have to rise
  // from call to call: 5, 11.4, 21.
  const auto showAt = [&](double seconds, std::string_view picture) {
    AwaitFilm(mio, seconds);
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
    tour.Show(std::string("the-week-of-") + week);
    // The clock moves after the picture, so the names must follow the order of the weeks from the
    // starting date. The last round moves it too, which puts the television 28 days after the
    // start.
    tour.Out().SetTime(tour.Out().Now().ToLocal().AddDays(7));
  }
  WatchTelevision(tour, mio);
}

}  // namespace Zorvan
