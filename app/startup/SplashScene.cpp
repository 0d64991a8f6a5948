/*
 * Plays the opening picture and then moves on to the title. ShowLogoAsync starts the movements of
 * city, logo and lanterns side by side without waiting for them; a single delay of _splashTime
 * decides when the scene ends. After it the notifications are initialized and the title scene is
 * opened, in that order.
 */
#include "app/startup/SplashScene.h"

#include <algorithm>
#include <cmath>

#include "app/core/SceneTransitionManager.h"
#include "app/social/notifications/NotificationManager.h"
#include "app/ui/layout/ScreenScale.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Zorvan {

namespace {

constexpr float SkyAbove = 1000;
constexpr double SinkSeconds = 2.8;
// The logo has arrived after 1.1 + 1.2 = 2.3 seconds, shortly before the city stops at 2.8.
constexpr double LogoDelay = 1.1, LogoSeconds = 1.2;

// In units of the canvas, from its middle and its lower edge.
struct Lantern {
  float X, Y, Size, Rise;
};
constexpr Lantern Lanterns[] = {{-420, 700, 26, 620}, {-290, 980, 18, 420}, {-180, 760, 30, 760},
                                {-60, 1010, 16, 360}, {70, 820, 24, 660},   {190, 960, 18, 480},
                                {300, 740, 32, 800},  {400, 1000, 20, 440}, {480, 840, 24, 600}};

}  // namespace

Task<> SplashScene::RunAsync() {
  co_await ShowLogoAsync();
  NotificationManager::Initialize();
  sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
}

Task<> SplashScene::ShowLogoAsync() {
  // Multiplies the scale the logo has already, so a second call would enlarge or shrink it once
  // more.
  _logo->SetLocalScale(_logo->LocalScale() * ScreenScale::Factor());
  SinkToCity();
  RaiseLogo();
  RaiseLanterns();
  // Has to outlast the movements above, as nothing else holds the scene: with _splashTime at 4,
  // the still picture stays for 1.2 seconds after the city has stopped.
  co_await Delay(_splashTime, LifeToken());
}

void SplashScene::SinkToCity() {
  Animate(this, -SkyAbove, 0.f, SinkSeconds,
          [this](float y) {
            _city->SetAnchoredPosition({0, y});
          },
          {.Ease = Ease::InOutSine});
}

void SplashScene::RaiseLogo() {
  auto* group = _logo->GetOrAdd<CanvasGroup>();
  // Keeps the logo unseen during the delay, before its animation begins.
  group->Alpha = 0;
  const Vector2 place = RectTransform::Of(_logo)->AnchoredPosition();
  Animate(this, LogoSeconds,
          [=, this](float way) {
            group->Alpha = way;
            // Starts 120 units below its place, is 60 below at way 0.5 and ends exactly on it. The
            // place is read once, before the first step moves the logo.
            RectTransform::Of(_logo)->SetAnchoredPosition(place - Vector2(0, 120 * (1 - way)));
          },
          {.Ease = Ease::OutCubic, .Delay = LogoDelay});
  Animate(this, 0.2f, 1.f, LogoSeconds,
          [this](float scale) { _emblem->SetLocalScale(Vector3::One() * scale); },
          {.Ease = Ease::OutBack, .Delay = LogoDelay});
}

void SplashScene::RaiseLanterns() {
  for (const Lantern& lantern : Lanterns) {
    auto* light = CreateUi("lantern", _lanterns)->Add<Image>();
    light->SetColor(Color::Rgb(0xffd98a));
    light->SetCorners(lantern.Size / 3);
    light->SetShadow({Color::Rgb(0xffc46b), lantern.Size * 1.6f, {}});
    light->Rect()->SetAnchors({0.5f, 0}, {0.5f, 0});
    light->Rect()->SetSize({lantern.Size, lantern.Size * 1.25f});
    Animate(this, _splashTime,
            [=](float way) {
              // The first lantern starts at a height of 700 - 500 = 200, is at 700 + 310 - 250 =
              // 760 halfway and ends at 700 + 620 = 1320. Its own X shifts the sine, so the
              // lanterns do not all sway in step, and the sway stays within 30 units to either
              // side.
              light->Rect()->SetAnchoredPosition(
                  {lantern.X + 30 * std::sin(way * 5 + lantern.X),
                   lantern.Y + lantern.Rise * way - SkyAbove / 2 * (1 - way)});
              // Fully visible after a third of the time, then held at 1.
              light->SetAlpha(std::min(1.f, way * 3));
            },
            {.Ease = Ease::Linear});
  }
}

}  // namespace Zorvan
