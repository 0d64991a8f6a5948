/*
 * Checks where the user's pictures are looked for, which files are listed and in what order, and
 * how photos are saved, shared and opened. Saving and sharing both write to the Zorvan folder
 * inside the picture folder. The last test uses them in turn on the same files, so its steps
 * depend on what the earlier ones left there.
 */
#include <chrono>
#include <fstream>

#include "app/ui/pictures/ImageUtility.h"
#include "desktop/gallery/DesktopGallery.h"
#include "desktop/gallery/DesktopSharing.h"
#include "desktop/gallery/PictureFolder.h"
#include "engine/device/Device.h"
#include "engine/graphics/Texture.h"
#include "engine/input/Input.h"
#include "engine/store/ReadFile.h"
#include "tests/support/AppTest.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {
namespace {

namespace files = std::filesystem;

class PictureFolderTest : public AppTest {
 protected:
  TemporaryFolder Home;
  PictureFolder Folder{Home.Path()};

  void Write(const std::string& name, const std::string& bytes, int daysAgo = 0) {
    // The stream is a temporary that closes at the end of this statement. The age has to be set
    // after that, or writing would renew it.
    std::ofstream(Home / name, std::ios::binary) << bytes;
    files::last_write_time(Home / name,
                           files::file_time_type::clock::now() - std::chrono::hours(24 * daysAgo));
  }
  std::vector<std::string> Names() {
    std::vector<std::string> names;
    for (const PictureFile& file : Folder.List()) names.push_back(file.Name());
    return names;
  }
};

TEST_F(PictureFolderTest, IsWhereTheDesktopKeepsPictures) {
  // Home is passed for both folders, so user-dirs.dirs is read from there too. Each call looks
  // again, which lets the answer change as folders appear.
  const auto find = [this] { return PictureFolder::OfUser(Home.Path(), Home.Path()).Path(); };
  EXPECT_EQ(find(), Home.Path());
  files::create_directory(Home / "Pictures");
  EXPECT_EQ(find(), Home / "Pictures");
  Write("user-dirs.dirs",
        "# places\nXDG_MUSIC_DIR=\"$HOME/M\"\nXDG_PICTURES_DIR=\"$HOME/Bilder/\"\n");
  EXPECT_EQ(find(), Home / "Pictures") << "the folder that is set does not exist";
  files::create_directory(Home / "Bilder");
  // $HOME is replaced and the slash at the end dropped, so "$HOME/Bilder/" becomes Bilder in Home.
  EXPECT_EQ(find(), Home / "Bilder");
}

TEST_F(PictureFolderTest, ListsFoldersAndThePicturesByAge) {
  const std::string png = Texture(2, 2).EncodePng();
  Write("old.png", png, 3);
  // Four bytes are no whole picture, but they begin like a JPEG, which is enough to be listed. The
  // ending may be in capitals.
  Write("new.JPG", "\xFF\xD8\xFF\xE0", 1);
  Write("middle.png", png, 2);
  // The length is given because the text contains zero bytes; without it the string would end
  // after five.
  Write("web.webp", std::string("RIFF\x08\0\0\0WEBP", 12), 4);
  Write("text.png", "no picture");
  Write("sound.webp", std::string("RIFF\x08\0\0\0WAVE", 12));
  Write("empty.jpg", "");
  Write("picture.txt", png);
  Write(".hidden.png", png);
  Write("huge.png", png);
  // It still begins as a PNG, so only its size of 100 MiB keeps it out of the list.
  files::resize_file(Home / "huge.png", 100 << 20);
  files::create_directory(Home / "trip.png");
  // The link's target never exists, and a link that leads nowhere is left out without an error.
  files::create_symlink(Home / "gone.png", Home / "link.png");
  // The folder comes first, though its name ends like a picture's. The pictures follow from the
  // newest, one day old, to the oldest, four days old.
  EXPECT_EQ(Names(), (std::vector<std::string>{"trip.png", "new.JPG", "middle.png", "old.png",
                                                "web.webp"}));
  EXPECT_TRUE(PictureFolder(Home / "gone").List().empty());
}

TEST_F(PictureFolderTest, TakesThePhotosOfTheAppAndKeepsWhatIsThere) {
  // Replaces the device's gallery, so that photos saved by the app's own code land in Folder.
  Platform::Current().Device().Gallery = std::make_unique<DesktopGallery>(GetApp(), Folder);
  const auto save = [this](Color32 color, const std::string& name = "photo") {
    const auto saved =
        ImageUtility::SaveImageToGalleryAsync(std::make_shared<Texture>(2, 2, color), name);
    Until([&] { return !saved.IsPending(); }, "the gallery");
    return saved.Result();
  };
  EXPECT_TRUE(save({255, 0, 0}));
  EXPECT_TRUE(save({0, 0, 255}));
  const auto colorOf = [this](const std::string& name) {
    return PictureFile{Home / name}.ReadThumbnail(2)->GetPixel(0, 0);
  };
  EXPECT_EQ(colorOf("Zorvan/photo.png"), (Color32{255, 0, 0}));
  EXPECT_EQ(colorOf("Zorvan/photo (2).png"), (Color32{0, 0, 255}));

  // A photo opens as it was saved, any other picture is saved first, also under a name that is taken.
  Write("opener", "#!/bin/sh\necho \"$1\" >> \"$0.seen\"");
  files::permissions(Home / "opener", files::perms::owner_all);
  DesktopSharing sharing(Platform::Current().Device().Life, Folder);
  sharing.Opener = Home / "opener";
  std::string opened;
  const auto share = [&](const SharedContent& content, const std::string& opens) {
    sharing.Share(content);
    opened += Home / ("Zorvan/" + opens + ".png\n");
    Until([&] { return ReadFile(Home / "opener.seen") == opened; }, opens);
  };
  // Holds the same bytes as the photo already in Zorvan, so sharing opens that one and makes no
  // second copy.
  Write("photo.png", ReadFile(Home / "Zorvan/photo.png").value());
  share({.FilePath = Home / "photo.png"}, "photo");
  // The album's copy of a photo never lies beside the sharper one from the camera.
  const std::string shot = "20260930120000123";
  EXPECT_TRUE(save({255, 0, 0}, shot));
  // Succeeds without adding a file: for a name of this kind the first photo stands for later ones
  // too, whereas "photo" above got a "(2)".
  EXPECT_TRUE(save({250, 0, 0}, shot));
  Write(shot + ".png", Texture(2, 2, {250, 0, 0}).EncodePng());
  share({.FilePath = Home / (shot + ".png")}, shot);
  EXPECT_EQ(colorOf("Zorvan/" + shot + ".png"), (Color32{255, 0, 0}));
  EXPECT_FALSE(files::exists(Home / ("Zorvan/" + shot + " (2).png")));
  Write("riddle.png", "a riddle");
  share({.Text = "Can you solve it?", .FilePath = Home / "riddle.png"}, "riddle");
  // The same name with other bytes: the first riddle is kept and this one becomes "riddle (2)".
  Write("riddle.png", "another riddle");
  share({.FilePath = Home / "riddle.png"}, "riddle (2)");
  EXPECT_EQ(colorOf("Zorvan/photo.png"), (Color32{255, 0, 0}));
  EXPECT_EQ(Input::Current().Clipboard(), "Can you solve it?");

  std::string told;
  sharing.TellPlace = [&](const std::string& path) { told = path; };
  // When the opener can't be started, the user is told where the picture lies instead.
  sharing.Opener = Home / "missing";
  sharing.Share({.FilePath = Home / "photo.png"});
  EXPECT_EQ(told, Home / "Zorvan/photo.png");

  files::remove_all(Home / "Zorvan");
  // A file of that name stops the folder from being made, and saving has to answer false rather
  // than throw.
  Write("Zorvan", "a file in the folder's place");
  EXPECT_FALSE(save({}));
}

}  // namespace
}  // namespace Zorvan
