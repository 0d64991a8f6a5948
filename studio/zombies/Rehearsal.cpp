// A contact sheet: each zombie in some poses of each motion.
#include "engine/animation/AnimationClip.h"
#include "engine/assets/AssetLoader.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/render/Renderer.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// The works listed at the end make the figures and motions that are loaded here, so they have to
// be done before this one.
const Commission sheet("zombies/rehearsal", [](Work& work) {
  constexpr int Side = 260;
  const char* clips[] = {"Idle", "Shuffle", "Scurry", "WindUp", "FlopRight", "WakeUp", "Stroll", "Farewell"};
  // Eight clips across, and three figures in three poses each down; a longer list of clips,
  // figures or poses needs a larger sheet.
  Painter painter(Side * 8, Side * 9);
  painter.Fill({0, 0, Side * 8.f, Side * 9.f}, Color::Rgb(0x8878a8));
  int row = 0;
  for (const char* name : {"grandpa", "baker", "postman"}) {
    Tailoring::Mannequin figure(work);
    // Comes after the mannequin is made and before Wear, so that names under Ingame/Zombie can be
    // found in this folder.
    AssetLoader::Current().AddFolder(work.Folder() + "/Halloween");
    figure.Wear(std::string("Ingame/Zombie/") + name);
    for (const float part : {.12f, .35f, .7f}) {
      int column = 0;
      for (const char* clip : clips) {
        const auto motion = AssetLoader::Current().Load<AnimationClip>(std::string("Ingame/Zombie/Motions#") + clip);
        // part is a share of the clip, so long and short motions are caught at the same stage: .35
        // of a clip of 2 seconds is .7 seconds.
        figure.Strike(*motion, motion->Length() * part);
        painter.Draw(*figure.Photograph({{0, .78f, .05f}, .85f, row % 3 == 1 ? 60.f : 20.f}, Side, Side),
                     {column++ * float(Side), row * float(Side), Side, Side});
      }
      ++row;
    }
  }
  // A second sheet of larger pictures, with one row for each figure and four chosen moments
  // across.
  constexpr int Large = 560;
  Painter close(Large * 4, Large * 3);
  close.Fill({0, 0, Large * 4.f, Large * 3.f}, Color::Rgb(0x8878a8));
  row = 0;
  for (const char* name : {"grandpa", "baker", "postman"}) {
    Tailoring::Mannequin figure(work);
    AssetLoader::Current().AddFolder(work.Folder() + "/Halloween");
    figure.Wear(std::string("Ingame/Zombie/") + name);
    int column = 0;
    const std::pair<const char*, float> moments[] = {{"Shuffle", .1f}, {"Scurry", .4f}, {"Idle", .1f}, {"Stroll", .3f}};
    for (const auto& [clip, part] : moments) {
      const auto motion = AssetLoader::Current().Load<AnimationClip>(std::string("Ingame/Zombie/Motions#") + clip);
      figure.Strike(*motion, motion->Length() * part);
      // Applies to the stroll, the last moment in the list. The value isn't set back here, so a
      // moment added after it would find the same materials already changed.
      if (column == 3) {
        for (Renderer* renderer : App::Current().Scenes().FindAll<Renderer>())
          for (const auto& material : renderer->OwnMaterials()) material->SetFloat("_MapRatio", 1);
      }
      close.Draw(*figure.Photograph({{0, .82f, .05f}, .82f, column == 1 ? -40.f : 20.f}, Large, Large),
                   {column++ * float(Large), row * float(Large), Large, Large});
    }
    ++row;
  }
  work.Write("Rehearsal/close.png", close.ToTexture()->EncodePng());
  work.Write("Rehearsal/zombies.png", painter.ToTexture()->EncodePng());
}, {"zombies/grandpa", "zombies/baker", "zombies/postman", "zombies/motions"});

}  // namespace
}  // namespace Zorvan::Studio
