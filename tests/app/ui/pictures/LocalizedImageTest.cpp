/*
 * Tests that images exchange their picture when the user's language changes. PictureHost writes
 * real bundles into a temporary folder and answers requests from there, so a picture takes the
 * whole way through catalogue, download and loader. Loading takes time, so the tests wait with
 * Expect for a sprite of the right name.
 */
#include <filesystem>
#include <fstream>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/Startup.h"
#include "app/text/UserLanguage.h"
#include "app/ui/pictures/LocalizedImage.h"
#include "engine/assets/AssetLoader.h"
#include "engine/assets/BundleWriter.h"
#include "engine/graphics/Sprite.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

// A host with one picture in both languages and one that has no lettering.
struct PictureHost {
  TemporaryFolder Folder;

  PictureHost() {
    // The English picture lies in a folder "en" and has "-en" in its name. The tree has no such
    // twin and must stay as it is in either language.
    for (const char* file : {"Sign/welcome.png", "Sign/en/welcome-en.png", "Sign/tree.png"}) {
      const std::filesystem::path path = Folder / "source/Pictures/" + file;
      std::filesystem::create_directories(path.parent_path());
      std::ofstream(path, std::ios::binary) << Texture(40, 20).EncodePng();
    }
    // The version is part of the catalogue's name, so it must match the one loaded by the fixture.
    WriteBundles({Folder / "source"}, Folder / "host", "1.0.0");
  }
  HttpResponse Answer(const HttpRequest& request) {
    // Just the last part of the address counts, with its slash. The plus binds tighter than the
    // path operator, so "host" and that part are joined before the folder is put in front.
    std::ifstream file(Folder / "host" + request.Url.substr(request.Url.rfind('/')),
                       std::ios::binary);
    return HttpResponse::Answer(200, std::string(std::istreambuf_iterator<char>(file), {}));
  }
};

class LocalizedImageTest : public AppTest {
 protected:
  LocalizedImageTest()
      : AppTest(
            {.HttpHandler = [this](const HttpRequest& request) { return Host.Answer(request); }}) {
    Startup::StartUp(
        [](MainSystem& main) { main.RemoteAssets = std::make_unique<RemoteAssetManager>(); });
    const auto catalog = AssetLoader::Current().LoadCatalogAsync("http://host/catalog_1.0.0.json");
    Until([&] { return !catalog.IsPending(); }, "the catalogue");
  }
  void Expect(const Image* image, const std::string& name) {
    // The sprite is null until the first picture has arrived.
    Until([&] { return image->GetSprite() && image->GetSprite()->Name == name; }, name);
  }

  PictureHost Host;
  SceneObject* Screen = Canvas::Create("Screen")->Owner();
};

TEST_F(LocalizedImageTest, PicturesWithLetteringFollowTheLanguage) {
  auto* sign = CreateUi("sign", Screen)->Add<Image>();
  auto* tree = CreateUi("tree", Screen)->Add<Image>();
  int updates = 0;
  sign->Owner()->Add<LocalizedImage>("Sign/welcome.png", true)->OnImageUpdated = [&] { ++updates; };
  tree->Owner()->Add<LocalizedImage>("Sign/tree.png");
  Expect(sign, "Sign/welcome.png");
  // The size of the encoded texture, which the image has taken over.
  EXPECT_EQ(sign->Rect()->Size(), Vector2(40, 20));
  UserLanguage().Set(SystemLanguage::English);
  Expect(sign, "Sign/en/welcome-en.png");
  Expect(tree, "Sign/tree.png");
  // One update for each language.
  EXPECT_EQ(updates, 2);

  // By the picture that is there.
  auto* copy = CreateUi("copy", Screen)->Add<Image>();
  copy->SetSprite(sign->GetSprite());
  // Given no name, it works out the picture from the sprite in place. That is the English one
  // here, so it also has to find the way back to the Japanese name.
  copy->Owner()->Add<LocalizedImage>();
  Step();
  UserLanguage().Set(SystemLanguage::Japanese);
  Expect(copy, "Sign/welcome.png");
}

}  // namespace
}  // namespace Zorvan
