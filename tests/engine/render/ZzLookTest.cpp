/*
 * Draws the plaza from the art folders and leaves pictures and timings to be judged by eye instead
 * of asserting anything. Both tests go the same way: a Still is made, the folders join the current
 * loader, the screen gets its size, and things and a main camera are put in place before time is
 * advanced and a picture drawn. One test lays its pictures side by side on a sheet, the other
 * measures recording and drawing.
 */
#include <chrono>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include "app/world/effects/EffectsFeature.h"
#include "app/world/effects/FxCheersBalloonController.h"
#include "app/world/effects/post/ScreenEffectFeature.h"
#include "engine/assets/AssetLoader.h"
#include "engine/scene/Thing.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "engine/render/Camera.h"
#include "engine/render/RenderSettings.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/WorldPicture.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/Environment.h"
#include "engine/render/BlobShadow.h"
#include "engine/window/Screen.h"
#include "engine/graphics/Painter.h"
namespace Zorvan {
static SceneObject* Put(std::string key, Vector3 at={}, float yaw=0){ auto* o=AssetLoader::Current().Load<Thing>(key)->Instantiate(); o->SetPosition(at); o->SetEulerAngles({0,yaw,0}); return o;}
// Has to run before the first Put, since the keys given there are looked up in these folders.
static void Folders(){ for(auto f:{"build/art/Plaza","build/art/Avatar","build/art/Basics","assets/remote/Basics"}) AssetLoader::Current().AddFolder(std::string("/work/main/")+f); AddEffectKinds();}
static Camera* Cam(Vector3 at, Vector3 to){auto* e=SceneObject::Create("c"); e->Tag=Camera::MainTag; e->SetPosition(at); e->LookAt(to); return e->Add<Camera>();}
TEST(Zz, Fx) {
  Painter sheet(1800,1200); int n=0;
  for (auto hour : {"day","dusk"}) {
  Still still; Folders(); Screen::Current().Resize(900,600);
  Put("area/plaza/set.thing"); Put(std::string("area/plaza/")+hour+".thing");
  Cam({0,1.7,-6},{0,1.4,0});
  // Stands the five effects 1.6 apart, from x = -3.2 to 3.2, and puts an avatar below every other
  // one: the robot at i = 0, the cat at 2 and 4, the last turned the other way.
  int i=0; for(auto k:{"heart","note","star","petals","firework"}) { Put(std::string("effect/")+k,{-3.2f+1.6f*i,1.76,-1.2}); if(i%2==0) Put(i?"avatar/allinone/cat.glb":"avatar/allinone/robot.glb",{-3.2f+1.6f*i,0,-1.2},i==4?0:180)->Add<BlobShadow>(); ++i;}
  Put("effect/fragment_light",{-1.5,0,-2});
  Put("effect/traffic_sign",{0,0,-2.9})->SetLocalScale({3,1,1});
  Put("effect/audience",{-1,0,5},180);
  Put("effect/wall_mirror",{1.7,.95,-1.5},235);
  auto* b=Put("effect/cheers_balloon",{0,2.9,-1})->Get<FxCheersBalloonController>(); b->SetExpansionRatio(.6,true);
  still.Advance(2.4);
  // n picks the row: day fills y 0 to 600, dusk 600 to 1200, with the later picture beside it at x
  // = 900.
  sheet.Draw(*WorldPicture::Current().Draw(),Rect(0,n*600,900,600));
  b->StartBurstAsync(1).Forget(); still.Advance(1);
  std::shared_ptr<ScreenEffectFeature> f; if(n) f=std::make_shared<GlitchEffectFeature>(); else f=std::make_shared<DistortionEffectFeature>(); f->material=Material::Create(n?"Glitch":"Distortion"); f->material->SetFloat("_Strength",.4); f->Create(); RenderSettings::Current().Features.push_back(f);
  sheet.Draw(*WorldPicture::Current().Draw(),Rect(900,n*600,900,600)); ++n;
  }
  sheet.SavePng("/tmp/render/look.png");
}
// CPU time in milliseconds by thread: the first number in schedstat is the nanoseconds spent
// running. Threads named llvmpipe are summed as one, the others stand under their task id.
static std::map<std::string,double> Cpu(){ std::map<std::string,double> m; for(auto& e:std::filesystem::directory_iterator("/proc/self/task")){ std::string n; std::ifstream(e.path()/"comm")>>n; double ns=0; std::ifstream(e.path()/"schedstat")>>ns; m[n.starts_with("llvmpipe")?"raster":e.path().filename().string()]+=ns/1e6;} return m;}
TEST(Zz, Speed) {
  Still still; Folders(); Screen::Current().Resize(540,960);
  Put("area/plaza/set.thing"); Put("area/plaza/day.thing");
  auto* cam=Cam({0,1.7,-9},{0,1.4,0}); if(getenv("NOPOST")) cam->PostProcessing=false; if(getenv("NOFXAA")) cam->Antialiasing=Antialiasing::None; if(getenv("NOSH")) Environment::CurrentMood().ShadowReach=0; if(getenv("NOSKY")) Environment::CurrentMood().Sky=nullptr;
  auto now=[]{return std::chrono::duration<double,std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count();};
  for(int people:{0,20}) {
  for(int i=0;i<people;++i) Put(i%2?"avatar/allinone/cat.glb":"avatar/allinone/robot.glb",{i?(i*7%5-2)*(.4f+i*.04f):0,0,-5+i*.6f},i*50)->Add<BlobShadow>();
  // The first picture is timed alone, so that whatever it has to prepare stays out of the samples.
  still.Advance(.1); double t=now(); WorldPicture::Current().Draw(); printf("first %.1f\n",now()-t);
  // Recording and reading back are timed apart. Once sorted, the middle entry serves as the
  // median, for 40 samples the one at index 20; N must leave at least one sample.
  auto c0=Cpu(); std::vector<double> r,d; for(int k=0;k<(getenv("N")?atoi(getenv("N")):40);++k){ t=now(); auto target=WorldPicture::Current().Record(); r.push_back(now()-t); t=now(); target->ReadBack(); d.push_back(now()-t);} std::ranges::sort(r); std::ranges::sort(d);
  // Only threads that took more than 0.05 ms a picture on average are shown.
  for(auto [k,v]:Cpu()) if(v-c0[k]>.05*r.size()) printf("%s=%.1f ",k.c_str(),(v-c0[k])/r.size()); puts("");
  auto f=Camera::Main()->Record(); printf("people %d record %.2f draw min %.1f med %.1f tris %d draws %zu\n",people,r[r.size()/2],d[0],d[d.size()/2],f->TriangleCount(),f->Draws.size());
  }
  Painter p(540,960); p.Draw(*WorldPicture::Current().Draw(),Rect(0,0,540,960)); p.SavePng("/tmp/render/speed.png");
}
}
