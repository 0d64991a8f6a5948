/*
 * Renders stills of shows and of a peopled hall into PNG files, to be looked at: neither test
 * asserts anything. Both are steered by the environment and skip themselves without it, STILLS for
 * the first and HALL for the second. Each reads a text list with one picture to a line, brings the
 * scene to the line's time and takes the picture through a camera made for it alone. Neighbouring
 * lines with the same time reuse the moment already reached. The first test seeks the timeline
 * itself, while the second waits for the hall's own schedule.
 */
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
#include "engine/render/Camera.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/frame/FrameRecorder.h"
#include "tests/support/AppTest.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/Thing.h"
#include "engine/timeline/TimelineKinds.h"
#include "engine/timeline/TimelinePlayer.h"
namespace Zorvan {
namespace {
// Has two links and no behaviour of its own. Take registers it under the name
// PerformanceController, so things that name this kind are loaded with it.
struct StillUnheard : Component { ELEMENT(AudioEmitter, _audioSource); ELEMENT(TimelinePlayer, _musicalProgram); };
// Shoot builds an eye and a target for one picture and records a single frame. The eye goes as
// soon as the frame is recorded, so it does not pile up in the scene over a long list. ReadBack
// has to follow Submit, which is what draws into the target.
class DevStills : public AppTest { public: std::shared_ptr<Texture> Shoot(Shot shot) { const auto target = RenderTexture::Create(shot.Width, shot.Height); SceneObject* eye = SceneObject::Create("eye"); eye->SetPosition(shot.Eye); eye->LookAt(shot.Target, shot.Up); Camera* camera = eye->Add<Camera>(); camera->Settings() = {.FieldOfView = shot.FieldOfView, .NearClip = .1f, .FarClip = 1000, .Background = Color::Black(), .Antialiasing = Antialiasing::Fxaa, .Target = target}; const auto frame = FrameRecorder::Record(*camera, 1, 1); Destroy(eye); target->Submit(frame); return target->ReadBack(); } };
TEST_F(DevStills, Take) {
  // STILLS is the path of the list. Without it the test is skipped, so an ordinary run needs none
  // of the folders below.
  const char* spec = std::getenv("STILLS");
  if (!spec) GTEST_SKIP();
  const std::string art = "/tmp/show-art";
  auto& loader = AssetLoader::Current();
  // Each direct subfolder of the two roots becomes an asset folder, except those whose name starts
  // with a dot. The iterator throws for a root that does not exist, so both must be there.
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
    // Elements are linked by name: cityRoot to the city, roomRoot to the roof and whatever else
    // the stage has to the set itself. A set with a city therefore needs a roof too.
    for (ElementBase* e : stage->Elements()) e->Link(*(e->Name() == "cityRoot" ? city : e->Name() == "roomRoot" ? set->FindDescendant("roof") : set));
  }
  // EXTRA may name a file with one more thing to put into the scene. Its text is loaded under a
  // made-up path, so it need not lie in an asset folder.
  if (const char* extra = std::getenv("EXTRA")) { std::ifstream f(extra); std::stringstream t; t << f.rdbuf(); loader.AddFile("x/extra.thing", t.str()); loader.Load<Thing>("x/extra.thing")->Instantiate(); }
  SceneObject* show = nullptr; std::string shown;
  Step(.1);
  std::ifstream lines(spec); std::string line; double now = -1;
  while (std::getline(lines, line)) {
    std::istringstream in(line); std::string out, what; double t; Vector3 e, g; float fov; int w, h;
    // A line such as "/tmp/a.png some/show 12 0 1.6 -6 0 1 0 40 1280 720" asks for second 12, seen
    // from (0, 1.6, -6) towards (0, 1, 0). A line that does not parse, such as an empty one, is
    // passed over.
    if (!(in >> out >> what >> t >> e.X >> e.Y >> e.Z >> g.X >> g.Y >> g.Z >> fov >> w >> h)) continue;
    if (what != shown) {
      if (show) Destroy(show);
      auto t0 = std::chrono::steady_clock::now();
      // Setting now back to -1 makes the new show seek even if its first time equals the last one
      // of the show before.
      show = loader.Load<Thing>(what)->Instantiate(); shown = what; now = -1;
      std::cout << "load " << std::chrono::duration<double>(std::chrono::steady_clock::now() - t0).count() << " s\n";
      Step(.1);
    }
    if (t != now) {
      auto* p = show->Get<TimelinePlayer>();
      // Playing the last stretch instead of jumping to t lets whatever moves by steps settle: for
      // 12 the show starts at 10.5 and runs for 1.5 seconds.
      p->Pause(); p->SetTime(std::max(0.0, t - 1.5)); p->Play();
      Step(1.5); now = t;
      std::cout << "at " << p->Time() << "\n";
    }
    auto pic = Shoot({.Width = w, .Height = h, .Eye = e, .Target = g, .FieldOfView = fov, .Background = Color::Black(), .Samples = 1, .UsesLevelsOfDetail = true});
    std::ofstream(out, std::ios::binary) << pic->EncodePng();
  }
}
}
}
#include "app/avatar/character/LiveCharacter.h"
#include "app/live/hall/LiveEventScheduleController.h"
#include "app/live/hall/LiveScene.h"
#include "tour/Outing.h"
#include "engine/window/Screen.h"
#include "engine/render/WorldPicture.h"
#include "engine/ui/ScreenPicture.h"
namespace Zorvan {
TEST(DevHall, Enter) {
  if (!std::getenv("HALL")) GTEST_SKIP();
  const int people = std::atoi(std::getenv("HALL"));
  Outing out;
  std::vector<Visitor*> all;
  // Spreads people over the outfits by remainders and quotients, so that neighbours differ. The
  // first person has n = 2 and gets 2161 and 2251 in front, the second has n = 7 and gets 2152 and
  // 2243.
  const auto outfit = [](int n) { return std::vector<std::int32_t>{2141 + n % 6 * 10 + n / 6 % 7, 2231 + n % 3 * 10 + n / 3 % 6, 2031, 2043, 2051, 2061, 3101 + n % 11, 3201 + n % 7, 3051 + n % 3, 3061 + n / 2 % 7}; };
  for (int i = 0; i < people; ++i) all.push_back(&out.SignIn({.Name = "ミオ" + std::to_string(i), .Outfit = outfit(i * 5 + 2)}));
  Screen::Current().Resize(540, 960);
  for (auto* who : all) { try { who->GoTo(30101); } catch (const std::exception& e) { std::cout << "went wrong: " << e.what() << "\n"; for (auto& f : who->Failures) std::cout << f << "\n"; return; } }
  for (int i = 0; i < people; ++i) {
    // The rows hold 1, 4, 5 and then all the rest, each centred on x = 0 and shifted by .2 per
    // row. Person 1 opens the second row at x = (0 - 1.5) * 1.5 + .2 = -2.05 and z = -3.
    const int row = i < 1 ? 0 : i < 5 ? 1 : i < 10 ? 2 : 3, first = row == 0 ? 0 : row == 1 ? 1 : row == 2 ? 5 : 10, count = row == 0 ? 1 : row == 1 ? 4 : row == 2 ? 5 : std::max(people - 10, 1);
    all[i]->StandAt({(i - first - (count - 1) / 2.f) * 1.5f + row * .2f, 0, i == 0 ? -6.f : -4.5f + row * 1.5f});
  }
  Visitor& mio = *all[0];
  std::ifstream lines("/tmp/show/hallspec.txt"); std::string line; double now = -1;
  while (std::getline(lines, line)) {
    std::istringstream in(line); std::string file; double t; Vector3 e, g; float fov; int w, h;
    if (!(in >> file >> t >> e.X >> e.Y >> e.Z >> g.X >> g.Y >> g.Z >> fov >> w >> h)) continue;
    auto* hall = App::Current().Scenes().FindFirst<LiveScene>();
    if (t != now) {
      // The hall's time is waited for and not set, so the times in the list should rise; one that
      // has passed is met at once. The wait stops two seconds early to leave room for the emote.
      mio.Until([&] { return hall->Schedule().Timeline()->Time() > t - 2; }, "the time", 2000); now = t;
      // Everybody but the first visitor starts the emote, each inside their own app, and the two
      // seconds after it bring them into the middle of it.
      for (int i = 1; i < people; ++i) all[i]->In([&] { if (auto* c = dynamic_cast<LiveCharacter*>(all[i]->Player().Get())) c->EmoteExecute(7); });
      mio.Step(2);
      std::cout << "at " << hall->Schedule().Timeline()->Time() << "\n";
    }
    const auto target = RenderTexture::Create(w, h);
    SceneObject* eye = SceneObject::Create("eye"); eye->SetPosition(e); eye->LookAt(g); Camera* camera = eye->Add<Camera>();
    camera->Settings() = {.FieldOfView = fov, .NearClip = .1f, .FarClip = 1000, .Background = Color::Black(), .Antialiasing = Antialiasing::Fxaa, .Target = target};
    const auto frame = FrameRecorder::Record(*camera, 1, 1); Destroy(eye); target->Submit(frame);
    std::ofstream(file, std::ios::binary) << target->ReadBack()->EncodePng();
  }
  // Failures are printed and leave the result of the test as it is.
  for (const auto& f : out.End()) std::cout << "failure: " << f << "\n";
}
}
