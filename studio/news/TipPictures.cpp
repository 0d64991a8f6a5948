// The tips that show people: what they do, and where.
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Model.h"
#include "engine/scene/Thing.h"
#include "studio/kit/Brush.h"
#include "studio/kit/ModelMaker.h"
#include "studio/news/Extra.h"
#include "studio/places/Palette.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

// Side of the square tips and of the canvas that the balloons are painted on; the emote tip sets
// its own 800 by 480 instead.
constexpr int Size = 512;

// Appends what each extra draws on to the works named by hand, giving the list that a commission
// is handed as its third argument. Two extras may name the same source, and unique only drops
// equal neighbours, so the sort has to come first.
std::vector<std::string> After(std::vector<std::string> works, const std::vector<Extra>& extras) {
  for (const Extra& extra : extras) std::ranges::copy(extra.Sources(), back_inserter(works));
  std::ranges::sort(works);
  works.erase(std::ranges::unique(works).begin(), works.end());
  return works;
}

// Read twice: by the commission's body, which lets each one enter, and by After, which lists their
// sources. After runs while the commission below is being initialised, so this list must stay
// defined above it.
const std::vector<Extra> friends{{Yuna, {-1.25f, 0, 3}, 165, "wave", 1.35f},
                                 {Sora, {0, 0, 3.3f}, 180, "laugh", .3f},
                                 {Mio, {1.25f, 0, 3}, 195, "heart", 1, "emote/heart_cushion"}};
const Commission emotes(
    "tips/emote",
    [](Work& work) {
      PlaceStill still(work, "Plaza", "plaza", "day");
      for (const Extra& extra : friends) extra.Enter(work);
      const Shot shot{.Width = 800,
                      .Height = 480,
                      .Eye = {0, 1, -1.2f},
                      .Target = {0, 1, 3},
                      .FieldOfView = 30.5f};
      work.Write("Tips/tips/emote.png", still.Take(shot)->EncodePng());
    },
    After({"places/plaza"}, friends));

// A balloon with its point below, at (x, y).
void Balloon(Brush& brush, float x, float y, float width, const std::function<void(Brush&)>& says) {
  // The point's tip is at y and the body ends 22 above it. With y = 202 the body runs from 88 to
  // 180.
  constexpr float Height = 92, Point = 22;
  const Rect body{x - width / 2, y - Point - Height, width, Height};
  brush.Canvas.Shadow(body, Paint(0x302850).Faded(.3f).Tint, 16, 40);
  // The base of the point reaches 2 into the body, so no seam shows between the two white shapes.
  brush.Shape({{x - 16, y - Point - 2}, {x + 16, y - Point - 2}, {x, y}}, 0xffffff);
  brush.Box(body.X, body.Y, width, Height, 0xffffff, 40);
  brush.Canvas.Push();
  // Moves the origin to the middle of the body, so that `says` can draw around (0, 0) without
  // knowing where the balloon hangs. Pop puts the origin back for the next balloon.
  brush.Canvas.Translate({x, body.Y + Height / 2});
  says(brush);
  brush.Canvas.Pop();
}

const std::vector<Extra> talkers{{Riku, {-.62f, 0, 3}, 150, "wave", 1.35f},
                                 {Nana, {.62f, 0, 3}, 205, "talk", .4f}};
const Commission phrases(
    "tips/phrases",
    [](Work& work) {
      PlaceStill still(work, "Roof", "roof", "day");
      for (const Extra& extra : talkers) extra.Enter(work);
      const Shot shot{.Width = Size,
                      .Height = Size,
                      .Eye = {0, 1.2f, -1.1f},
                      .Target = {0, 1.25f, 3},
                      .FieldOfView = 38};
      Painter painter(Size, Size);
      // The still fills the canvas first, since the balloons are painted over it.
      painter.Draw(*still.Take(shot), {0, 0, Size, Size});
      Brush brush(painter);
      // No words, which would need a language.
      Balloon(brush, 150, 202, 200, [](Brush& b) {
        b.Star(-52, 0, 24, 0xffc840);
        b.Text("♪", 0, 0, 56, 0x6c5ce7);
        b.Star(52, 0, 24, 0xff7c98);
      });
      Balloon(brush, 366, 202, 160, [](Brush& b) { b.Text("！？", 0, 0, 56, 0x38325c); });
      work.Write("Tips/tips/phrases.png", painter.ToTexture()->EncodePng());
    },
    After({"places/roof"}, talkers));

const std::vector<Extra> singer{
    {Mio, {.55f, .18f, 3.1f}, 190, "sing_lively_loop", .5f, "emote/hand_microphone"}};

// Sets up the booth anew for each call, with the same view at the size asked for. The still is
// local, so it is gone before the caller sets up another place.
std::shared_ptr<Texture> InTheBooth(const Work& work, int width, int height) {
  PlaceStill still(work, "SongHouse", "song_booth", "day");
  for (const Extra& extra : singer) extra.Enter(work);
  return still.Take({.Width = width,
                     .Height = height,
                     .Eye = {.1f, 1.4f, -.4f},
                     .Target = {.25f, 1.5f, 3.3f},
                     .FieldOfView = 48});
}

const std::vector<Extra> audience{
    {Riku, {-1.2f, 0, 2.4f}, 8, "cheer_loop", .26f, "emote/light_stick"},
    {Yuna, {0, 0, 2}, 0, "clap", .5f},
    {Sora, {1.2f, 0, 2.4f}, 352, "cheer_loop", .1f, "emote/light_stick"}};

// On the screen of a room for all, in front of those who watch it.
const Commission recordings(
    "tips/song_booth",
    [](Work& work) {
      work.Write("Tips/tips/song_booth.png", InTheBooth(work, Size, Size)->EncodePng());
      // Taken before the room below is set up, as it is a picture of another place. At 640 by 360
      // it has the 16:9 shape of the panel that shows it.
      const std::shared_ptr<Texture> film = InTheBooth(work, 640, 360);

      PlaceStill still(work, "SongHouse", "song_room_1", "day");
      for (const Extra& extra : audience) extra.Enter(work);
      Kit kit(work.Roll);
      const auto north = kit.At({0, 1.35f, 8.36f}, 180);
      // The panel is 5.4 wide and 5.4 * 9 / 16 = 3.0375 high. The drawing refers to `film` by
      // reference, so `film` must live until the panel has been painted.
      kit.Panel({}, {5.4f, 5.4f * 9 / 16}, Palette::Backlit,
                {"recording", 6, 3, [&](Brush& brush) {
                   brush.Canvas.Draw(*film, {0, 0, 600, 300});
                 }});
      // The screen has to stand in the scene before the still is taken, or the audience would face
      // a bare wall.
      Thing::FromModel(Model::Create(MakeModel(kit)), "screen")->Instantiate();
      const Shot shot{.Width = Size,
                      .Height = Size,
                      .Eye = {0, 2, -1.6f},
                      .Target = {0, 2.2f, 6},
                      .FieldOfView = 44};
      work.Write("Tips/tips/recordings.png", still.Take(shot)->EncodePng());
    },
    [] {
      // The singer counts too, because the film on the screen shows her; for the same reason the
      // booth is listed beside the room.
      std::vector<Extra> all = singer;
      std::ranges::copy(audience, back_inserter(all));
      return After({"places/song_booth", "places/song_room_1"}, all);
    }());

}  // namespace
}  // namespace Zorvan::Studio
