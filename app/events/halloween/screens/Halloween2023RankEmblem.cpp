/*
 * Shows the icon of a rank and plays the climb from one rank to another, one turn for each step. A
 * touch sets a flag in OnEachFrame, which RiseAsync reads after each turn; the target rank is then
 * shown directly.
 */
#include "app/events/halloween/screens/Halloween2023RankEmblem.h"

#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"

namespace Zorvan {

void Halloween2023RankEmblem::Show(int rank) {
  // A rank beyond the icons leaves the picture as it was. Ranks count from 0.
  if (rank >= static_cast<int>(_rankIcons->size())) return;
  _rankIcon->SetActive(true);
  _rankIcon->SetSprite((*_rankIcons)[rank]);
  _rankIcon->SetNativeSize();
}

void Halloween2023RankEmblem::OnEachFrame() {
  if (Input::Current().FingersDown() > 0) _animationSkip = true;
}

Task<> Halloween2023RankEmblem::RiseAsync(int from, int to) {
  co_await Delay(0.2, LifeToken());
  for (int rank = from + 1; rank <= to; ++rank) {
    co_await TurnOverAsync(rank, rank == to);
    if (_animationSkip) break;
  }
  Show(to);
}

// Half-way the next rank comes, mirrored, as it is seen from behind.
Task<> Halloween2023RankEmblem::TurnOverAsync(int rank, bool isLast) {
  const CancelToken token = LifeToken();
  SceneObject* emblem = _rankIcon->Owner();
  // With the pause below, a middle rank takes 0.2 + 2 x 0.15 = 0.5 seconds and the last one 0.4 +
  // 2 x 0.3 = 1 second.
  const double halfTurn = isLast ? 0.3 : 0.15;
  const auto turn = [emblem](float angle) { emblem->SetLocalEulerAngles({0, angle, 0}); };
  co_await Delay(isLast ? 0.4 : 0.2, token);
  // The turn before ended with scale -1 at -180 degrees, which looks the same as scale 1 at 0,
  // where this one starts.
  emblem->SetLocalScale({1, 1, 1});
  co_await Animate(this, 0.f, -90.f, halfTurn, turn).Wait(token);
  Show(rank);
  emblem->SetLocalScale({-1, 1, 1});
  co_await Animate(this, -90.f, -180.f, halfTurn, turn).Wait(token);
}

}  // namespace Zorvan
