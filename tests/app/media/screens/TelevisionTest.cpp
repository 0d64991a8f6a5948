/*
 * Places a television in a visitor's own room and checks that its film starts, plays on its own
 * mesh and is gone once the visitor leaves the room.
 */
#include "app/room/build/CharacterRoomBuilder.h"
#include "engine/render/MeshRenderer.h"
#include "engine/video/VideoPlayer.h"
#include "tests/app/room/RoomTest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t Television = 6041;

class TelevisionTest : public RoomTest {
 protected:
  static VideoPlayer& Place(Visitor& user) {
    const auto builder = std::make_shared<CharacterRoomBuilder>();
    const auto set = user.Await([&] {
      return builder->CreateInteriorObjectAsync(RoomOf(user).Root, {Television, "copy", {}, {}});
    });
    return *set->Owner()->FindDescendant("film")->Get<VideoPlayer>();
  }
};

TEST_F(TelevisionTest, PlaysTheCitysFilmAtHomeAndEndsWithTheRoom) {
  Visitor& mio = AtHome();
  const Ref<VideoPlayer> film = &Place(mio);
  EXPECT_FALSE(film->Owner()->IsActive()) << "before there is a picture";
  // Time past 1 shows that the film really advances.
  mio.Until([&] { return film->IsPlaying() && film->Time() > 1; }, "the film");
  EXPECT_EQ(film->Screen(), film->Get<MeshRenderer>());
  mio.GoTo(10101);
  // The Ref turns false when its player goes with the room.
  EXPECT_FALSE(film);
}

}  // namespace

}  // namespace Zorvan
