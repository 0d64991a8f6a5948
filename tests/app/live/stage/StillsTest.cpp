#include <gtest/gtest.h>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <sstream>
#include "app/emote/live/LiveEmoteActivationTrack.h"
#include "app/live/effects/CommonMaterialController.h"
#include "app/live/stage/StageFeature.h"
#include "app/live/stage/LumbrelShibuyaStage.h"
#include "app/world/effects/crowd/CrowdRenderer.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioEmitter.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/TimelinePlayer.h"
namespace Zorvan {
namespace {
struct StillUnheard : Component { ELEMENT(AudioEmitter, _audioSource); ELEMENT(TimelinePlayer, _musicalProgram); };
TEST(DevStills, Take) {
  const char* spec = std::getenv("STILLS");
  if (!spec) GTEST_SKIP();
  const std::string art = "/tmp/show-art";
  Still still;
  auto& loader = AssetLoader::Current();
  for (const std::string root : {art, std::string("/work/main/assets/remote")})
    for (const auto& e : std::filesystem::directory_iterator(root)) if (e.is_directory() && e.path().filename().string()[0] != '.') loader.AddFolder(e.path());
  TimelineKinds::Add<LiveEmoteActivationTrack, LiveEmoteActivationClip>("liveEmote");
  ComponentKinds::Add<CrowdRenderer>("CrowdRenderer").Group("crowd", &CrowdRenderer::Layout, Fields<Crowd>()
    .Field("standInBlock", &Crowd::standInBlock).Field("standPitch", &Crowd::standPitch).Field("blockCount", &Crowd::blockCount).Field("blockMargine", &Crowd::blockMargine).Field("meshHeight", &Crowd::meshHeight).Field("standOffset", &Crowd::standOffset).Field("unitScaleBiasRange", &Crowd::unitScaleBiasRange));
  CommonMaterialController::RegisterKind();
  ComponentKinds::Add<StillUnheard>("PerformanceController");
  AddStageFeature();
  SceneObject* set = loader.Load<Thing>("area/lantern_hall/set")->Instantiate();
  loader.Load<Thing>("area/lantern_hall/day")->Instantiate();
  if (SceneObject* city = set->FindDescendant("city")) {
    std::ofstream("/tmp/show/x.thing") << "LumbrelShibuyaStage cityRoot=city roomRoot=roof stageRoot=.\n";
    auto* stage = set->Add<LumbrelShibuyaStage>();
    for (ElementBase* e : stage->Elements()) e->Link(*(e->Name() == "cityRoot" ? city : e->Name() == "roomRoot" ? set->FindDescendant("roof") : set));
  }
  if (const char* extra = std::getenv("EXTRA")) { std::ifstream f(extra); std::stringstream t; t << f.rdbuf(); loader.AddFile("x/extra.thing", t.str()); loader.Load<Thing>("x/extra.thing")->Instantiate(); }
  SceneObject* show = nullptr; std::string shown;
  still.Advance(.1);
  std::ifstream lines(spec); std::string line; double now = -1;
  while (std::getline(lines, line)) {
    std::istringstream in(line); std::string out, what; double t; Vector3 e, g; float fov; int w, h;
    if (!(in >> out >> what >> t >> e.X >> e.Y >> e.Z >> g.X >> g.Y >> g.Z >> fov >> w >> h)) continue;
    if (what != shown) {
      if (show) Destroy(show);
      auto t0 = std::chrono::steady_clock::now();
      show = loader.Load<Thing>(what)->Instantiate(); shown = what; now = -1;
      std::cout << "load " << std::chrono::duration<double>(std::chrono::steady_clock::now() - t0).count() << " s\n";
      still.Advance(.1);
    }
    if (t != now) {
      auto* p = show->Get<TimelinePlayer>();
      p->Pause(); p->SetTime(std::max(0.0, t - 1.5)); p->Play();
      still.Advance(1.5); now = t;
      std::cout << "at " << p->Time() << "\n";
    }
    auto pic = still.Take({.Width = w, .Height = h, .Eye = e, .Target = g, .FieldOfView = fov, .Background = Color::Black(), .Samples = 1, .UsesLevelsOfDetail = true});
    std::ofstream(out, std::ios::binary) << pic->EncodePng();
  }
}
}
}
