#include <fstream>
#include <gtest/gtest.h>
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Environment.h"
#include "engine/render/Outline.h"
#include "engine/render/BlobShadow.h"
#include "engine/render/PlanarMirror.h"
#include "engine/render/WorldText.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "engine/graphics/Painter.h"
namespace Zorvan {
TEST(ZzLook, All) {
  Painter sheet(1600,1000); int n=0;
  for (Mood mood : {Mood::Day(), Mood::Dusk(), Mood::Night(), Mood()}) {
  Still still(mood);
  auto put=[&](auto mesh, const char* shader, Vector3 at, Vector3 scale, Color c){ auto m=Material::Create(shader); m->SetMainColor(c); auto* o=SceneObject::Create("x"); o->SetLocalPosition(at); o->SetLocalScale(scale); auto* r=o->Add<MeshRenderer>(mesh,m); return r;};
  put(Mesh::Plane(),"Scenery",{},{3,1,3},Color::Rgb(0xe8d8c8));
  put(Mesh::Cube(),"Scenery",{-3,1,3},{1.5,2,1},Color::Rgb(0xf09080))->Shadows=ShadowMode::On;
  auto* cy=put(Mesh::Cylinder(),"Scenery",{-1.2,.5,2},{1,1,1},Color::Rgb(0x80c0f0)); cy->Shadows=ShadowMode::On; cy->Owner()->Add<Outline>();
  put(Mesh::Sphere(),"Toon",{0.4,.6,1},{1,1,1},Color::Rgb(0xffc8a8));
  auto* b=SceneObject::Create("b"); b->SetLocalPosition({.4,0,1}); b->Add<BlobShadow>()->Radius=.5;
  put(Mesh::Plane(),"Water",{3,.05,0},{.35,1,.5},Color::Rgb(0x40c0e8));
  put(Mesh::Quad(),"Portal",{4,1.3,4},{2,2.4,1},Color::White());
  put(Mesh::Sphere(),"Unlit",{-2,1,-.5},{.3,.3,.3},Color::Rgb(0xfff0c0))->OwnMaterial()->SetFloat("_Glow",1);
  auto* l=SceneObject::Create("l"); l->SetLocalPosition({-2,1,-.5}); auto* li=l->Add<Light>(); li->Range=4; li->Tint=Color::Rgb(0xffd090); li->Intensity=1.5;
  auto* m=SceneObject::Create("m"); m->SetLocalPosition({1,1.2,3.5}); m->SetEulerAngles({0,195,0}); m->Add<PlanarMirror>()->Size={2.4,2.2};
  auto* t=SceneObject::Create("t"); t->SetLocalPosition({4,3,4}); auto* tx=t->Add<WorldText>(); tx->FontSize=.5; tx->SetText("みなも Plaza"); tx->OwnMaterial()->SetColor("_GlowColor",Color::Rgb(0x3060ff));
  for(int i=0;i<9;++i){ auto* p=SceneObject::Create("p"); p->SetLocalPosition({-4.f+i*.7f,2.4,2}); auto* ps=p->Add<ParticleSystem>(); ps->Picture=ParticlePicture(i); ps->StartSize=.35; ps->EmissionRate=2; ps->ConeAngle=3; ps->StartColor=Gradient::Even({Color::Rgb(0xff80a0),Color::Rgb(0xffe060)}); ps->IsAdditive=i==0||i==3;}
  still.Advance(2);
  auto pic=still.Take({.Width=800,.Height=500,.Eye={0,1.8,-4},.Target={0,2.2,3},.FieldOfView=62});
  sheet.Draw(*pic,Rect(n%2*800,n/2*500,800,500)); ++n;
  }
  sheet.SavePng("/tmp/render/look.png");
}
}
