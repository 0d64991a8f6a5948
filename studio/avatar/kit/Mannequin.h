#pragma once

// Wears models that other works have made, strikes a pose and has its picture taken. A work that
// uses one comes after the works of all that it wears.

#include <memory>

#include "studio/frame/Work.h"
#include "studio/motions/kit/Pose.h"

namespace Zorvan {
class AnimationClip;
class SceneObject;
class Still;
class Texture;
}  // namespace Zorvan

namespace Zorvan::Studio::Tailoring {

struct View {
  Vector3 Centre;
  float Reach;  // from the centre to the picture's top
  float Turn;   // the camera's way round to the avatar's right, in degrees
};

class Mannequin {
 public:
  // Alone in the studio's light, or below `stand` in a still that somebody else photographs.
  explicit Mannequin(const Work& work, SceneObject* stand = nullptr);
  ~Mannequin();

  // The keys of the body and of what it wears, which are the names of their works too.
  static std::vector<std::string> Plain();
  static std::vector<std::string> Actor();

  // Hides the body's meshes that every outfit covers.
  void WearOutfit(const std::vector<std::string>& keys);
  // Takes the place of the meshes of the same names.
  void Wear(const std::string& key, const std::string& attachPoint = {});
  void WearSkin(const std::string& number);
  void Hide(const std::string& mesh);
  void Strike(const Acting::Pose& pose);
  void Strike(const AnimationClip& clip, float seconds);

  View Whole(float turn) const;
  std::shared_ptr<Texture> Photograph(const View& view, int width = 256, int height = 256);

 private:
  struct Worn;

  const Work& _work;
  SceneObject* _stand;
  std::unique_ptr<Still> _still;
  std::vector<Worn> _worn;
};

}  // namespace Zorvan::Studio::Tailoring
