/*
 * Shows a crowd in a loaded scene for up to 14 seconds and prints about once a second how fast it
 * runs; it checks nothing itself. It only runs when the variable ZZ is set, whose number says how
 * many characters stand around the player. The loop times the app's frame and the recording of the
 * world apart.
 */
#include <chrono>
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/Characters.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "engine/window/Window.h"
#include "engine/window/Screen.h"
#include "engine/render/Camera.h"
#include "engine/render/frame/Frame.h"
#include "engine/render/WorldPicture.h"
#include "engine/render/RenderTexture.h"
#include "tests/app/avatar/AvatarTest.h"
namespace Zorvan {
TEST_F(AvatarTest, ZzWindow) {
  if(!getenv("ZZ")) return;
  const MainSystem& m = *MainSystem::Instance();
  Await(m.RemoteAssets->LoadSceneAsync("area/plaza.scene", SceneMode::Single));
  Await(m.RemoteAssets->LoadSceneAsync("area/plaza_day.scene"));
  Ref<CharacterBase> player;
  // Counts down to 0, so that the variable ends up holding the local character.
  for(int i=atoi(getenv("ZZ"));i>=0;--i){
  player = Characters::Create<LiveCharacter>(); player->SetIsLocal(i==0);
  Await(player->InitializeAsync(AvatarData{{i%2?2145:2011, 2234, 2031, 2043, 2051, 2061, i%3?3109:3032, i%2?3206:3041, 3053, 3067}}.ToAvatar()));
  // For i = 7 this gives x = 2 * 0.85 + 0.3 = 2.0 and z = -8 + 1 + 3.85 = -3.15.
  App().Frames(1); player->AvatarController()->SetPosAndRot({i?(i*7%5-2)*(.5f+i%20*.05f)+.3f:0,0,-8+(i?1+i%20*.55f+i/20*.1f:0)}, Quaternion::FromEuler({0,i*70.f,0})); }
  player->SetUserControlCharacter(true); m.PlayerData->Register(player); m.CharacterCameraManager->SetCharacter(player);
  Window w(App().GetApp(), {.Width=540,.Height=960});
  auto now=[]{return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();};
  double t0=now(),last=t0,said=t0,rec=0,run=0; int frames=0; bool turned=false;
  while(w.Pump() && now()-t0<14){ App().GetApp().Time().Advance(now()-last); last=now(); App().GetApp().RunFrame(); run+=now()-last; double a=now(); WorldPicture::Current().Record(); rec+=now()-a; w.Present(); ++frames;
    if(now()-t0>11&&!turned){turned=true; Screen::Current().Turn(ScreenOrientation::LandscapeLeft);}
    // Both times are averages in milliseconds over the frames since the last line.
    if(now()-said>1){auto p=player->Owner()->Position(); auto f=Camera::Main()->Record(); printf("%d fps run %.2f rec %.2f at %.1f %.1f yaw %.0f %dx%d tris %d draws %zu\n",frames,run/frames*1e3,rec/frames*1e3,p.X,p.Z,Camera::Main()->Owner()->EulerAngles().Y,Screen::Current().Width(),Screen::Current().Height(),f->TriangleCount(),f->Draws.size()); fflush(stdout); frames=0; rec=run=0; said=now();}}
}
}
