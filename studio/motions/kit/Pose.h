#pragma once

// A pose as an animator thinks of it: where hands and feet are, how the back bends, what the face
// says. Limbs are always given for the right side, so equal numbers make a symmetric pose. Angles
// are degrees: forwards, to the right, and tilted to the left.
//
//   Standing().Right({.At = {.3, 1.15, .1}, .Fingers = Up, .Palm = Forward}).Look({0, 0, 8})

#include "studio/avatar/kit/Skeleton.h"

namespace Zorvan::Studio::Acting {

constexpr Vector3 Up{0, 1, 0}, Down{0, -1, 0}, Forward{0, 0, 1}, Back{0, 0, -1};
constexpr Vector3 Out{1, 0, 0}, In{-1, 0, 0};

// How far each finger is curled, from 0 to 1. The ring finger takes the little one along.
struct Grip {
  float Thumb = 0, Index = 0, Middle = 0, Ring = 0, Spread = 0;
};
constexpr Grip Loose{.2, .15, .22, .3}, Flat{.15, 0, 0, 0, -.3}, Open{-.2, 0, 0, 0, .6};
constexpr Grip Fist{1, 1, 1, 1}, Holding{.8, .8, .85, .85}, Pointing{.9, 0, 1, 1};
constexpr Grip Victory{1, 0, 0, 1, 1.6}, ThumbUp{-.7, 1, 1, 1};

// In the space of a body that stands upright: the arm goes along with the chest.
struct Reach {
  Vector3 At;       // the wrist
  Vector3 Fingers;  // none: in line with the forearm
  Vector3 Palm = In;
  Grip Hand = Loose;
  Vector3 Elbow{.6, -1, -.4};
};

// Feet stay where they are put, whatever the hips do.
struct Step {
  Vector3 At;  // the ankle, from where it is at rest
  Vector3 Turn;
};

// The weights of the blend shapes, from 0 to 1.
struct Expression {
  float Blink = 0, Wink = 0, SmilingEyes = 0, Tears = 0, Squeeze = 0, Surprise = 0;
  float Laugh = 0, Smile = 0, Angry = 0, Sad = 0, LookUp = 0;
};
constexpr Expression Glad{.Smile = 1}, Bright{.Laugh = .75}, Beaming{.SmilingEyes = 1, .Laugh = 1};
constexpr Expression Content{.SmilingEyes = 1, .Smile = 1}, Winking{.Wink = 1, .Laugh = .7};
constexpr Expression Calm{.Blink = 1}, Startled{.Surprise = 1};

// Nothing but floats, so that poses can be blended number by number.
struct Pose {
  // Kept as joint angles, which blend in arcs.
  struct Arm {
    Quaternion Shoulder, Wrist;
    float Elbow = 0;
    Grip Hand;
  };

  Pose Move(Vector3 hipsFromRest) const;
  Pose Turn(Vector3 hips) const;
  Pose Bend(Vector3 back) const;
  Pose Look(Vector3 head) const;
  Pose Right(const Reach& reach) const;
  Pose Left(const Reach& reach) const;
  Pose Arms(const Reach& reach) const { return Right(reach).Left(reach); }
  Pose RightFoot(Step step) const;
  Pose LeftFoot(Step step) const;
  Pose Feet(Step step) const { return RightFoot(step).LeftFoot(step); }
  Pose Face(Expression expression) const;
  Pose Mirrored() const;

  // Each bone in its parent's space.
  Tailoring::Frames Solve() const;

  Vector3 Shift, HipsTurn, BackTurn, HeadTurn;
  Arm RightArm, LeftArm;
  Step RightStep, LeftStep;
  Expression Mood;
};

constexpr Reach Hanging{.At = {.205, .645, .03}, .Fingers = {.3, -1, .15}, .Elbow = {.4, 0, -1}};
constexpr Reach OnHip{{.185, .735, .01}, {-.45, -.7, .6}, {-1, .3, -.2}, Loose, {1, 0, -.5}};

// Where every motion begins and ends.
Pose Standing();

}  // namespace Zorvan::Studio::Acting
