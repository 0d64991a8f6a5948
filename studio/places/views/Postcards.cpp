// The pictures by which menus, maps, tips and loading screens show a place.
#include "engine/core/SceneObject.h"
#include "engine/graphics/Texture.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

// Takes pictures of places from fixed eyes and targets and writes each as a PNG. Postcards turns a
// bundle, a place and a list of cards into one commission, which goes through the list in order
// and keeps its PlaceStill as long as the hour stays the same. A card's hour must therefore be
// set, and cards of one hour are best kept side by side. The gate picture has a commission of its
// own, because it adds an object to the scene before the shot.
struct Postcard {
  std::string Path;
  std::string Hour;
  Vector3 Eye;
  Vector3 Target;
  // Cards that end after the target get this size, 640 by 360.
  int Width = 640;
  int Height = 360;
};

Commission Postcards(std::string bundle, std::string place, std::vector<Postcard> cards) {
  // Copies bundle, place and cards, as the parameters end with this call.
  const auto make = [=](Work& work) {
    std::unique_ptr<PlaceStill> still;
    std::string hour;
    for (const Postcard& card : cards) {
      // exchange stores the new hour and returns the old one, so this compares old with new. hour
      // starts empty, so the first card makes a still. The ten plaza cards, six by day and then
      // four at dusk, need two stills; the ten expo cards switch back and forth and need five.
      if (std::exchange(hour, card.Hour) != hour) {
        // Frees the old still first; the assignment alone would build the new one while the old
        // one was still alive.
        still.reset();
        still = std::make_unique<PlaceStill>(work, bundle, place, hour);
      }
      // Wider than high gets 46 degrees, anything else 66: 800 by 480 takes 46, while 720 by 1280
      // and the square 512 by 512 take 66.
      const Shot shot{.Width = card.Width,
                      .Height = card.Height,
                      .Eye = card.Eye,
                      .Target = card.Target,
                      .FieldOfView = card.Width > card.Height ? 46.f : 66.f};
      work.Write(card.Path, still->Take(shot)->EncodePng());
    }
  };
  // Named after the place and not the bundle, since several commissions share one: SongHouse alone
  // appears five times.
  return {"postcards/" + place, make, {"places/" + place}};
}

// Riverside has two song_house cards with the same view, one for the menu and one for the map;
// change them together if they are to stay alike.
const Commission all[] = {
    Postcards("Plaza", "plaza",
              {{"Maps/menu/plaza.png", "day", {-2, 1.9, .4}, {0, 3.6, 14}},
               {"Maps/map/fountain.png", "day", {4, 2.2, 2.4}, {0, 2.2, 10}},
               {"Maps/map/conservatory.png", "day", {-17, 1.8, 7}, {-34, 5.2, 10}},
               {"Maps/map/ropeway.png", "day", {17, 1.8, 8}, {32, 4, 10}},
               {"Maps/menu/tower.png", "day", {-3, 1.6, -11}, {1, 5, -27}},
               {"Tips/tips/streets.png", "day", {0, 26, -14}, {0, 0, 16}, 800, 480},
               {"Tips/tips/city.png", "dusk", {0, 1.7, 21}, {0, 4.4, 36}, 512, 512},
               {"Maps/loading/city_landscape.png", "dusk", {-2, 1.9f, .4f}, {0, 4, 14}, 1280, 720},
               {"Maps/loading/city_portrait.png", "dusk", {-1, 1.9f, 0}, {0, 5, 14}, 720, 1280},
               {"Tips/tips/fountain.png", "dusk", {-2.6, 1.7, 2}, {0, 2.6, 10}, 800, 480}}),
    Postcards("Riverside", "riverside",
              {{"Maps/menu/riverside.png", "dusk", {-.8, 2, 86.4}, {0, 3.8, 104}},
               {"Maps/menu/song_house.png", "dusk", {-2.5, 2.6, 110}, {12, 5.2, 109}},
               {"Maps/map/song_house.png", "dusk", {-2.5, 2.6, 110}, {12, 5.2, 109}},
               {"Maps/map/gallery.png", "dusk", {2.6f, 2.6f, 107}, {-12, 4.4f, 109}}}),
    Postcards("Conservatory", "conservatory",
              {{"Maps/menu/conservatory.png", "day", {0, 1.8, -10}, {0, 3.4, 0}},
               {"Tips/tips/flowers.png", "day", {2.4, 1.2, -3.4}, {-2, 2, 6}, 600, 360}}),
    Postcards("Roof", "roof", {{"Maps/menu/roof.png", "dusk", {-1, 2.2, -4}, {1, 2.6, 8}}}),
    Postcards("SongHouse", "song_house",
              {{"Tips/tips/song_house.png", "day", {-1.6f, 1.7f, -6}, {.4f, 1.9f, 5}, 512, 512}}),
    Postcards("SongHouse", "song_room_1",
              {{"Maps/karaoke/room_1.png", "day", {-1.5f, 1.9f, -5}, {0, 2.3f, 6}},
               {"Tips/tips/song_room.png", "day", {-1.5f, 1.9f, -5}, {0, 2.3f, 6}, 512, 512}}),
    Postcards("SongHouse", "song_room_2",
              {{"Maps/karaoke/room_2.png", "day", {1.2f, 1.9f, -5}, {0, 2, 6}}}),
    Postcards("SongHouse", "song_room_3",
              {{"Maps/karaoke/room_3.png", "day", {-1, 1.8f, -4.4f}, {.2f, 1.9f, 4}}}),
    Postcards("SongHouse", "song_booth",
              {{"Maps/karaoke/booth.png", "day", {-.8f, 1.8f, -4}, {.2f, 1.9f, 4}}}),
    Postcards("Tower", "stream_lounge",
              {{"Maps/menu/stream_lounge.png", "day", {-1, 1.8, -3}, {0, 1.9, 6}}}),
    Postcards("Tower", "stream_stage",
              {{"Maps/menu/stream_stage.png", "day", {1, 1.8, -3}, {0, 1.9, 6}}}),
    Postcards("Forum", "forum", {{"Maps/menu/forum.png", "dusk", {-2.4f, 2.6f, -9}, {0, 4.6f, 13}}}),
    Postcards("Meeting", "meet_waiting",
              {{"Maps/menu/meet_waiting.png", "day", {1.6f, 1.9f, -5.4f}, {-.6f, 1.9f, 6}}}),
    Postcards("Meeting", "meet_booth",
              {{"Maps/menu/meet_booth.png", "day", {-.8f, 1.7f, -3.6f}, {0, 1.7f, 4}}}),
    Postcards("Meeting", "meet_gifts",
              {{"Maps/menu/meet_gifts.png", "day", {.8f, 1.8f, -4.2f}, {0, 1.8f, 5}}}),
    Postcards("Expo", "expo",
              {{"Maps/menu/expo.png", "dusk", {-1, 2, -18}, {0, 4.6f, 0}},
               {"Maps/map/expo_gate.png", "day", {-2, 1.7f, -47}, {0, 4, -34}},
               {"Maps/map/expo_sea.png", "day", {-13, 1.8f, -2}, {-26, 3.6f, 0}},
               {"Maps/map/expo_sky.png", "day", {13, 1.8f, -2}, {26, 3.6f, 0}},
               {"Maps/map/expo_railway.png", "day", {8, 1.8f, 10}, {20, 4, 20}},
               {"Maps/map/expo_stage.png", "dusk", {-3, 1.8f, 20}, {0, 3.4f, 36}},
               {"Maps/map/expo_workshop.png", "day", {-9, 1.8f, -12}, {-21, 3.4f, -21}},
               {"Maps/loading/expo_landscape.png", "dusk", {-1, 2, -18}, {0, 5, 0}, 1280, 720},
               {"Maps/loading/expo_portrait.png", "dusk", {-1, 2, -20}, {0, 6, 0}, 720, 1280},
               {"Tips/tips/expo.png", "dusk", {-1, 1.8f, -30}, {0, 4, -4}, 512, 512}}),
    Postcards("Halloween", "halloween",
              {{"Maps/menu/halloween.png", "day", {-1.4f, 2.1f, -20}, {.4f, 4.4f, 8}}}),
    Postcards(
        "Hill", "hill",
        {{"Maps/menu/hill.png", "night", {-1, 3.4, -.5}, {0, 6, 14}},
         {"Maps/map/telescope.png", "night", {-4.6, 3.2, 9.4}, {0, 4.2, 15}},
         {"Maps/loading/hill_landscape.png", "night", {-1, 3.4, -.5}, {0, 6.4, 14}, 1280, 720},
         {"Maps/loading/hill_portrait.png", "night", {-2, 3.4, 0}, {3.4, 7, 16}, 720, 1280}}),
};

// Lists things/gate besides the place, since the picture needs both.
const Commission gate(
    "postcards/gate",
    [](Work& work) {
      PlaceStill still(work, "Plaza", "plaza", "dusk");
      SceneObject* gate = still.Add("Portals", "portal/gate.glb");
      // The gate stands 5.5 beyond the eye at z 53.5; the half turn makes the side that looked
      // along +z face the eye.
      gate->SetPositionAndRotation({0, 0, 59}, Quaternion::FromEuler({0, 180, 0}));
      // Must come before Take to keep the mark out of the picture. The result is used at once, so
      // the gate model needs a descendant of this name.
      gate->FindDescendant("liveMark")->SetActive(false);
      const Shot shot{.Width = 800,
                      .Height = 480,
                      .Eye = {.8, 1.5, 53.5},
                      .Target = {0, 1.7, 59},
                      .FieldOfView = 46};
      work.Write("Tips/tips/gate.png", still.Take(shot)->EncodePng());
    },
    {"places/plaza", "things/gate"});

}  // namespace
}  // namespace Zorvan::Studio
