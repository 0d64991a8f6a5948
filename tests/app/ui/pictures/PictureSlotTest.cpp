/*
 * Checks that a picture slot shows the picture last asked of it, through reuse, late answers,
 * missing pictures and destruction. The sources made here stay pending until Answer completes them
 * by name, so a test decides in which order loads finish. Loads counts the requests that reach a
 * source, and Shown reads the outcome from the image itself.
 */
#include "app/ui/pictures/PictureSlot.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class PictureSlotTest : public AppTest {
 protected:
  using Loaded = PictureSource::Loaded;

  // Answers when the test says so.
  PictureSource Slow(const std::string& name) {
    // Each load puts a fresh completion source under its name, so Answer has to come after the
    // load has begun; before that it would complete a source that nobody waits for.
    return {name, [this, name](CancelToken) {
              ++Loads[name];
              return (Answers[name] = {}).GetTask();
            }};
  }
  void Answer(const std::string& name, bool isThere = true) {
    Loaded loaded;
    if (isThere) {
      auto sprite = std::make_shared<Sprite>(std::make_shared<Texture>(4, 2));
      sprite->Name = name;
      // Held keeps its own reference to the handle, so a use count of 1 means that the slot has
      // let go.
      loaded = {sprite, Held[name] = std::make_shared<int>()};
    }
    Answers[name].TrySetResult(std::move(loaded));
    Answers.erase(name);
  }
  std::string Shown() const {
    return Picture->IsEnabled() && Picture->GetSprite() ? Picture->GetSprite()->Name : "";
  }

  std::map<std::string, int> Loads;
  std::map<std::string, CompletionSource<Loaded>> Answers;
  std::map<std::string, std::shared_ptr<int>> Held;
  Image* Picture = CreateUi("picture", Canvas::Create("Screen")->Owner())->Add<Image>();
  PictureSlot& Slot = PictureSlot::Of(Picture);
};

TEST_F(PictureSlotTest, AReusedRowNeverShowsAnotherOnesPicture) {
  PictureSlot::Show(Picture, Slow("mio"));
  Answer("mio");
  EXPECT_EQ(Shown(), "mio");

  const Task<> riku = Slot.ShowAsync(Slow("riku"));
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Slot.State(), PictureState::Loading);
  EXPECT_EQ(Held["mio"].use_count(), 1) << "it is released";
  PictureSlot::Show(Picture, Slow("sora"));
  // Riku was asked for first but answers last. Its result must be dropped and its handle released,
  // not put over sora.
  Answer("sora");
  Answer("riku");
  EXPECT_EQ(Shown(), "sora");
  EXPECT_EQ(riku.Status(), TaskStatus::Canceled);
  EXPECT_EQ(Held["riku"].use_count(), 1);

  Destroy(Picture->Owner());
  Step();
  EXPECT_EQ(Held["sora"].use_count(), 1);
}

TEST_F(PictureSlotTest, ThePictureThatShowsIsNotLoadedAgainAndAMissingOneIs) {
  // Three requests before the answer share one load, and a fourth finds the picture already shown,
  // so the count stays at 1.
  for (int i = 0; i < 3; ++i) PictureSlot::Show(Picture, Slow("mio"));
  Answer("mio");
  PictureSlot::Show(Picture, Slow("mio"));
  EXPECT_EQ(Loads["mio"], 1);
  EXPECT_EQ(Shown(), "mio");

  auto standIn = std::make_shared<Sprite>(std::make_shared<Texture>(1, 1));
  standIn->Name = "nobody";
  Slot.SetStandIn(standIn);
  EXPECT_EQ(Shown(), "mio");
  // A missing picture isn't remembered: the second try asks the source again and raises the count
  // to 2.
  for (int tries = 1; tries <= 2; ++tries) {
    PictureSlot::Show(Picture, Slow("lost"));
    EXPECT_EQ(Loads["lost"], tries);
    Answer("lost", false);
    EXPECT_EQ(Slot.State(), PictureState::Missing);
    EXPECT_EQ(Shown(), "nobody");
  }
  PictureSlot::Clear(Picture);
  EXPECT_EQ(Slot.State(), PictureState::Empty);
}

TEST_F(PictureSlotTest, AnImageThatHasGoneWithItsScreenIsMissed) {
  const Ref<Image> gone = Picture;
  Destroy(Picture->Owner());
  EXPECT_THROW(PictureSlot::Clear(gone), MissingObjectError);
}

}  // namespace
}  // namespace Zorvan
