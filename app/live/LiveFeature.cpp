/*
 * Sets up the live part of the app by adding its hall, stage, forum and event plans in turn.
 */
#include "app/live/LiveFeature.h"

#include "app/live/forum/ForumFeature.h"
#include "app/live/hall/HallFeature.h"
#include "app/live/plans/EventPlansFeature.h"
#include "app/live/stage/StageFeature.h"

namespace Zorvan {

void AddLiveFeature() {
  AddHallFeature();
  AddStageFeature();
  AddForumFeature();
  AddEventPlansFeature();
}

}  // namespace Zorvan
