#pragma once

// Plays one clip on the nodes below its object, where a whole controller would be too much.
//
//   ClipPlayer* player = windmill->Add<ClipPlayer>();
//   player->Loops = true;
//   player->Play(clip);

#include <memory>

#include "engine/animation/Pose.h"
#include "engine/core/Component.h"

namespace Zorvan {

class AnimationClip;
struct BoundClip;
class Rig;

class ClipPlayer : public Component {
 public:
  ClipPlayer();
  ~ClipPlayer() override;

  // From its beginning.
  void Play(std::shared_ptr<const AnimationClip> clip);
  std::shared_ptr<const AnimationClip> Clip() const;
  // Goes on from where it stands.
  void Play() { _isPlaying = _clip != nullptr; }
  void Stop() { _isPlaying = false; }
  // False once a clip that does not loop has reached its end.
  bool IsPlaying() const { return _isPlaying; }

  float Time() const { return _time; }
  // Shows that moment at once; no event is raised on the way.
  void SetTime(float seconds);

  // Not below zero.
  float Speed = 1;
  bool Loops = false;

 protected:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class AnimationSystem;

  void Advance(float seconds);

  std::unique_ptr<Rig> _rig;
  std::unique_ptr<BoundClip> _clip;
  Pose _pose;
  float _time = 0;
  bool _isPlaying = false;
};

}  // namespace Zorvan
