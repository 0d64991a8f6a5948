#pragma once

#include "engine/animation/AnimatorName.h"

// The names by which code knows the avatars' animator controller.
namespace Zorvan::ZorvanMotion {

// Clip slots.
inline constexpr const char* MOTION_ONE_SHOT = "MotionOneShot";
inline constexpr const char* MOTION_IN = "MotionIn";
inline constexpr const char* MOTION_LOOP = "MotionLoop";
inline constexpr const char* MOTION_OUT = "MotionOut";
inline constexpr const char* EMOTE_ONE_SHOT = "EmoteOneShot";
inline constexpr const char* EMOTE_IN = "EmoteIn";
inline constexpr const char* EMOTE_LOOP = "EmoteLoop";
inline constexpr const char* EMOTE_OUT = "EmoteOut";
inline constexpr const char* RIGHT_HAND = "RightHand";
inline constexpr const char* LEFT_HAND = "LeftHand";

// Parameters.
inline constexpr AnimatorName MotionInSpeed = "MotionInSpeed";
inline constexpr AnimatorName MotionLoopSpeed = "MotionLoopSpeed";
inline constexpr AnimatorName MotionOutSpeed = "MotionOutSpeed";
inline constexpr AnimatorName EmoteInSpeed = "EmoteInSpeed";
inline constexpr AnimatorName EmoteLoopSpeed = "EmoteLoopSpeed";
inline constexpr AnimatorName EmoteOutSpeed = "EmoteOutSpeed";
inline constexpr AnimatorName SpeedId = "Speed";
inline constexpr AnimatorName PaceParam = "Pace";
inline constexpr AnimatorName MirrorParam = "Mirror";
inline constexpr AnimatorName MotionNodeParam = "MotionMode";
inline constexpr AnimatorName SequentialEmoteParam = "SequentialEmote";
inline constexpr AnimatorName LoopEndTrigger = "LoopEnd";

// States.
inline constexpr AnimatorName DefaultState = "Idle Walk Run Blend";
inline constexpr AnimatorName CleanState = "Clean";
inline constexpr AnimatorName MotionOneShotState = "MotionOneShot";
inline constexpr AnimatorName MotionLoopInState = "MotionIn";
inline constexpr AnimatorName EmoteOneShotState = "EmoteOneShot";
inline constexpr AnimatorName EmoteLoopInState = "EmoteIn";
inline constexpr AnimatorName EmoteLoopStayState = "EmoteLoop";
inline constexpr AnimatorName EmoteLoopEndState = "EmoteOut";
inline constexpr AnimatorName RightHandState = "RightHand";
inline constexpr AnimatorName LeftHandState = "LeftHand";

// Metres a second at which the feet of the two clips pass over the ground at a pace of 1.
inline constexpr float WalkClipSpeed = 1.5f;
inline constexpr float RunClipSpeed = 5;

}  // namespace Zorvan::ZorvanMotion
