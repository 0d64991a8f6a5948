/*
 * Uses up the room for loaded assets and checks that further loads are refused, yet that opening
 * the next scene works all the same. The fixture adds small files straight to the loader; the test
 * then fills LoadedBytes with a Share and watches which loads fail, which still succeed, and when
 * they succeed again.
 */
#include <limits>

#include "engine/assets/AssetLoader.h"
#include "engine/assets/LoadedBytes.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioCodec.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/Model.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class LoadedBytesTest : public AppTest {
 protected:
  LoadedBytesTest() : AppTest({.IsWatched = true}) {
    const std::string picture = Texture(64, 64).EncodePng();
    ModelData model;
    model.Add(ModelImage{.Name = "paint", .File = picture});
    model.Add(ModelMaterial{.Name = "wood", .Textures = {{"_MainTex", 0}}});
    _loader.AddFile("door.glb", WriteGlb(model));
    _loader.AddFile("gate.glb", WriteGlb(model));
    _loader.AddFile("sign.png", picture);
    _loader.AddFile("poster.png", picture);
    _loader.AddFile("bell.wav", EncodeWav(AudioClip("bell", 1000, 1, 8000)));
  }
  void Fetch(const std::string& key) {
    const Task<> fetch = _loader.FetchAsync(key, {});
    Until([&] { return !fetch.IsPending(); }, key);
    fetch.Result();
  }

  AssetLoader& _loader = AssetLoader::Current();
};

TEST_F(LoadedBytesTest, AFullPlaceLoadsNoMoreAndTheNextOneLacksNothing) {
  const auto sign = _loader.Load<Texture>("sign");
  Share rest(*LoadedBytes);
  // The largest size_t leaves no room for anything more, whatever the limit is.
  rest.Take(std::numeric_limits<std::size_t>::max());
  // A journey fetches what the next place needs while this one is still there.
  Fetch("door");
  Fetch("poster");
  EXPECT_THROW(_loader.Load<Model>("door"), NoSpaceError);
  EXPECT_THROW(_loader.Load<Texture>("poster"), NoSpaceError);
  EXPECT_THROW(_loader.Load<AudioClip>("bell"), NoSpaceError);
  // Already loaded before, so it costs nothing and comes back as the same object.
  EXPECT_EQ(_loader.Load<Texture>("sign"), sign);

  // Somebody has left, and others come.
  EXPECT_THROW(_loader.Load<Model>("gate"), NoSpaceError);
  rest.Take(0);
  EXPECT_TRUE(_loader.Load<Model>("gate"));
  rest.Take(std::numeric_limits<std::size_t>::max());

  // rest still holds everything, yet what was refused above has to load while a Single scene takes
  // the place of the present one.
  GetApp().Scenes().Open("Next", SceneMode::Single, [&] {
    EXPECT_TRUE(_loader.Load<Model>("door"));
    EXPECT_TRUE(_loader.Load<Texture>("poster"));
    EXPECT_TRUE(_loader.Load<AudioClip>("bell"));
  });
}

}  // namespace
}  // namespace Zorvan
