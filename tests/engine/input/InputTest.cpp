/*
 * Feeds touches and keys to the input and checks what each frame then shows of them. A test feeds
 * any number of events at once, and Step moves the manual clock on by a sixtieth of a second, runs
 * one frame and returns the phases visible in it.
 */
#include <gtest/gtest.h>

#include "engine/core/App.h"
#include "engine/input/Input.h"

namespace Zorvan {
namespace {

class InputTest : public testing::Test {
 protected:
  InputTest() : _scope(_app) { _app.Time().SetManual(); }
  std::vector<TouchPhase> Step() {
    _app.Time().Advance(1.0 / 60);
    _app.RunFrame();
    std::vector<TouchPhase> phases;
    for (const Touch& touch : _input.Touches()) phases.push_back(touch.Phase);
    return phases;
  }

  App _app;
  // Has to stand between its neighbours: it needs _app, and Input::Current() is asked only once
  // the scope exists.
  App::Scope _scope;
  Input& _input = Input::Current();
};

using Phases = std::vector<TouchPhase>;

TEST_F(InputTest, NoPhaseOfAQuickTapIsLost) {
  _input.FeedTouch(1, TouchPhase::Began, {10, 10});
  _input.FeedTouch(1, TouchPhase::Moved, {20, 10});
  _input.FeedTouch(1, TouchPhase::Moved, {30, 15});
  _input.FeedTouch(1, TouchPhase::Ended, {30, 15});
  _input.FeedTouch(1, TouchPhase::Began, {50, 50});
  // Five events wait, but a frame gives out one phase. The two moves become one, with a Delta of
  // (30, 15) - (10, 10) = (20, 5), and the second Began waits until Ended has had its frame.
  EXPECT_EQ(Step(), Phases{TouchPhase::Began});
  EXPECT_EQ(Step(), Phases{TouchPhase::Moved});
  EXPECT_EQ(_input.Touches()[0].Delta, Vector2(20, 5));
  EXPECT_EQ(Step(), Phases{TouchPhase::Ended});
  EXPECT_EQ(_input.Touches()[0].StartPosition, Vector2(10, 10));
  EXPECT_EQ(Step(), Phases{TouchPhase::Began});
  EXPECT_EQ(Step(), Phases{TouchPhase::Stationary});
  _input.Reset();
  EXPECT_EQ(Step(), Phases{TouchPhase::Canceled});
  EXPECT_EQ(Step(), Phases{});
}

TEST_F(InputTest, WhatCameJustBeforeTheScreenWasLostIsLetGoToo) {
  _input.FeedTouch(1, TouchPhase::Began, {10, 10});
  _input.FeedKey(Key::W, true);
  _input.Reset();
  Step();
  EXPECT_FALSE(_input.IsDown(Key::W));
  EXPECT_EQ(Step(), Phases{TouchPhase::Canceled});
  _input.FeedTouch(1, TouchPhase::Began, {10, 10});
  EXPECT_EQ(Step(), Phases{TouchPhase::Began}) << "the next press counts";
}

TEST_F(InputTest, BackKeyWentDownInOneFrameOnly) {
  _input.FeedKey(Key::Escape, true);
  Step();
  EXPECT_TRUE(_input.WentDown(Key::Escape));
  _input.FeedKey(Key::Escape, true);  // the key repeats
  Step();
  EXPECT_FALSE(_input.WentDown(Key::Escape));
  EXPECT_TRUE(_input.IsDown(Key::Escape));
  _input.Reset();
  Step();
  EXPECT_TRUE(_input.WentUp(Key::Escape));
  EXPECT_FALSE(_input.IsDown(Key::Escape));
}

}  // namespace
}  // namespace Zorvan
