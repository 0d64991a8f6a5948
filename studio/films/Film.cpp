/*
 * Turns a list of scenes into a commission that makes a film. MakeFilm gathers what the scenes
 * depend on and returns a function that sets the sound, lets one Shooting take the scenes in
 * order, and writes the sheet and the film. For each picture Shooting poses its Players, moves and
 * advances the set, takes a still and adds dissolve, caption and fade where they apply. The set,
 * the last picture and the count outlive a scene, so the order of the takes matters.
 */
#include "studio/films/Film.h"

#include <algorithm>
#include <cstdlib>

#include "engine/animation/AnimationClip.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "engine/math/Spline.h"
#include "engine/model/Model.h"
#include "engine/video/VideoWriter.h"
#include "studio/avatar/kit/Mannequin.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"
#include "studio/places/PlaceStill.h"

namespace Zorvan::Studio {

namespace {

constexpr int Width = 960, Height = 540;
// A draft has two pictures a second, which is enough for its sheet; see docs/film.md.
const int Rate = std::getenv("FILM_DRAFT") ? 2 : 24;
constexpr int SheetColumns = 5, SheetWidth = Width / 3, SheetHeight = Height / 3;

// A role on its stand, with the motion that it goes through.
class Player {
 public:
  // Keeps only a reference to the role, so the scene must outlive the player. A role with an Act
  // has its clip made here; otherwise the first clip of its motion file is used.
  Player(const Work& work, const Role& role)
      : _role(role), _way(role.Way), _stand(SceneObject::Create("player")) {
    _figure = Dressed(role.Wears, role.Prop, work, _stand);
    if (role.Act) {
      _clip = std::make_shared<AnimationClip>(role.Act().ToClip("act"));
    } else {
      const auto motion = AssetLoader::Current().Load<Model>("motion/" + role.Motion + ".anim");
      _clip = motion->Clips().front();
    }
  }
  ~Player() { Destroy(_stand); }

  // Works from the time since the scene's start, not from the last pose. A runner on a way of
  // length 20 is halfway after 2 seconds, as 5 * 2 / 20 = .5. A way of one point has no length, so
  // the role stays there with its own yaw.
  void Act(float seconds) {
    const float speed = _role.Motion == "run" ? 5 : 1.5f;
    Vector3 feet = _role.Way.front();
    float yaw = _role.Yaw;
    if (_way.Length() > 0) {
      const float share = speed * seconds / _way.Length();
      const Vector3 ahead = _way.DirectionAt(share);
      feet = _way.PositionAt(share);
      yaw = std::atan2(ahead.X, ahead.Z) / Math::ToRadians;
    }
    _stand->SetPositionAndRotation(feet, Quaternion::FromEuler({0, yaw, 0}));
    // From shifts the motion but not the way, so that two runners can be out of step.
    _figure->Strike(*_clip, Math::Repeat(_role.From + seconds, _clip->Length()));
  }

 private:
  const Role& _role;
  Spline _way;
  SceneObject* _stand;
  std::unique_ptr<Tailoring::Mannequin> _figure;
  std::shared_ptr<const AnimationClip> _clip;
};

void Write(Painter& painter, const Caption& words, float seen) {
  constexpr Paint evening = 0x1c1238;
  Brush brush(painter);
  brush.Box(0, 0, Width, Height, evening.Faded(words.Shade * seen));
  const auto line = [&](const std::string& text, float y, float size) {
    y += (1 - seen) * 14;
    // A soft dark edge, so that it can be read over anything.
    for (const float reach : {5.f, 3.f, 1.5f}) {
      // The 24 faint copies pile up: at .09 each they reach about .9 where all of them overlap.
      for (int i = 0; i < 8; ++i) {
        brush.Text(text, Width / 2 + reach * Cos(i * 45), y + reach * Sin(i * 45), size,
                   evening.Faded(.09f * seen), Width * .9f);
      }
    }
    brush.Text(text, Width / 2, y, size, Paint(0xfffaf0).Faded(seen), Width * .9f);
  };
  // The caption's own Height is a share counted from the bottom: .25 puts the middle at 405.
  const float middle = Height * (1 - words.Height);
  line(words.Large, middle - 12, 76);
  line(words.Small, middle + 60, 26);
}

class Shooting {
 public:
  // The sheet's size is fixed here, so seconds has to be the length of the whole film: 18 seconds
  // need ceil(18 / 5) = 4 rows.
  Shooting(const Work& work, VideoWriter& film, float seconds)
      : _work(work),
        _film(film),
        _sheet(SheetColumns * SheetWidth,
               static_cast<int>(std::ceil(seconds / SheetColumns)) * SheetHeight) {}

  // A picture of each second.
  const Painter& Sheet() const { return _sheet; }

  void Take(const Scene& scene) {
    const Location& place = scene.Place;
    // Scenes in a row at the same place and hour share a set. A dressed scene builds its own and
    // leaves no key behind, so what it added cannot turn up in the next scene.
    if (const std::string key = place.Bundle + place.Name + place.Hour;
        key != _place || scene.Dress) {
      // Lets the old set go before the new one is built, so that the two never exist together.
      _set.reset();
      _set = std::make_unique<PlaceStill>(_work, place.Bundle, place.Name, place.Hour);
      _place = scene.Dress ? "" : key;
      if (scene.Dress) scene.Dress(_work.Folder(), *_set->Place());
    }
    std::vector<std::unique_ptr<Player>> players;
    for (const Role& role : scene.Roles) players.push_back(std::make_unique<Player>(_work, role));

    const Spline eyes(scene.Eyes), targets(scene.Targets);
    const int count = static_cast<int>(std::lround(scene.Seconds * Rate));
    for (int i = 0; i < count; ++i) {
      // The share stays below 1: the last of 72 pictures has 71/72, so the camera stops one step
      // short of its end.
      const float seconds = static_cast<float>(i) / Rate, share = static_cast<float>(i) / count;
      for (const auto& player : players) player->Act(seconds);
      if (scene.Move) scene.Move(*_set->Place(), seconds);
      _set->Advance(1.0 / Rate);
      const float last = scene.LastFieldOfView > 0 ? scene.LastFieldOfView : scene.FieldOfView;
      const std::shared_ptr<Texture> picture =
          _set->Take({.Width = Width,
                      .Height = Height,
                      .Eye = eyes.PositionAt(share),
                      .Target = targets.PositionAt(share),
                      .FieldOfView = Math::Lerp(scene.FieldOfView, last, share),
                      .Background = Color::Black(),
                      .Samples = 1,
                      .UsesLevelsOfDetail = true});
      Finish(scene, seconds, *picture);
      // Kept without caption or fade, for a dissolve in the next scene.
      if (i == count - 1) _last = picture;
    }
  }

 private:
  void Finish(const Scene& scene, float seconds, const Texture& picture) {
    const float light =
        std::min(Ramp(seconds, scene.FadeIn), Ramp(scene.Seconds - seconds, scene.FadeOut));
    const float seen = Ramp(seconds - scene.Words.From * scene.Seconds, .5f);
    // A dissolve needs a scene before this one, since _last is first set at the end of a take.
    const float before = seconds < scene.Dissolve ? 1 - Ramp(seconds, scene.Dissolve) : 0;
    const bool hasWords = seen > 0 && !(scene.Words.Large + scene.Words.Small).empty();
    if (light >= 1 && before <= 0 && !hasWords) return Add(picture);
    Painter painter(Width, Height);
    painter.Draw(picture, {0, 0, Width, Height});
    if (before > 0) {
      painter.Draw(*_last, {0, 0, Width, Height}, Color::White().WithAlpha(before));
    }
    if (hasWords) Write(painter, scene.Words, seen);
    // Comes after the caption, so that the words darken together with the picture.
    painter.Fill({0, 0, Width, Height}, scene.Dark.Tint.WithAlpha(1 - light));
    Add(*painter.ToTexture());
  }

  void Add(const Texture& picture) {
    _film.AddPicture(picture);
    if (_count++ % Rate != Rate / 2) return;
    const int second = _count / Rate;
    _sheet.Draw(picture,
                {static_cast<float>(second % SheetColumns * SheetWidth),
                 static_cast<float>(second / SheetColumns * SheetHeight), SheetWidth, SheetHeight});
  }

  // Without a length this is a step and not a slope, so a FadeIn of 0 gives full light from the
  // first picture.
  static float Ramp(float seconds, float length) {
    return length > 0 ? Math::SmoothStep(0, length, seconds) : seconds >= 0;
  }

  const Work& _work;
  VideoWriter& _film;
  std::unique_ptr<PlaceStill> _set;
  std::string _place;
  std::shared_ptr<Texture> _last;
  Painter _sheet;
  int _count = 0;
};

}  // namespace

Commission MakeFilm(const std::string& name, std::vector<Scene> scenes,
                    std::function<Track(Dice&)> music, std::vector<std::string> after,
                    std::string sourceFile) {
  for (const Scene& scene : scenes) {
    after.push_back("places/" + scene.Place.Name);
    for (const Role& role : scene.Roles) {
      const Extra who{.Wears = role.Wears, .Motion = role.Motion, .Prop = role.Prop};
      std::ranges::copy(who.Sources(), std::back_inserter(after));
    }
  }
  // Scenes may share places and roles, and unique drops only equal neighbours, so the sort has to
  // come first.
  std::ranges::sort(after);
  after.erase(std::ranges::unique(after).begin(), after.end());
  // Captures copies, because the function runs after MakeFilm has returned and its parameters are
  // gone.
  const auto make = [=](Work& work) {
    VideoWriter film(Width, Height, Rate);
    film.SetSound(music(work.Roll).ForFilm(.7f));
    float seconds = 0;
    for (const Scene& scene : scenes) seconds += scene.Seconds;
    Shooting shooting(work, film, seconds);
    for (const Scene& scene : scenes) shooting.Take(scene);
    work.Write(".films/" + name + ".png", shooting.Sheet().ToTexture()->EncodePng());
    work.Write("Film_" + name + "/films/" + name + ".webm", film.Finish());
  };
  return {"films/" + name, make, after, std::move(sourceFile)};
}

}  // namespace Zorvan::Studio
