/*
 * Plays the tour's phases one after another, beginning with the phase of the text that was shown
 * last. InitializeAsync must run before ExecuteAsync: it finds that phase, hands every runner its
 * texts and lets the earlier phases leave behind what later ones need. ExecuteAsync then prepares
 * the first phase only and runs from there to the end of the map.
 */
#include "app/events/expo/tutorial/ExpoTutorialManager.h"

#include "app/events/expo/tutorial/ExpoTutorialBinderPhases.h"
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerIntro.h"
#include "app/events/expo/tutorial/ExpoTutorialStampPhases.h"
#include "app/events/expo/tutorial/ExpoTutorialWalkPhases.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoTutorialTextController.h"

namespace Zorvan {

namespace {

template <class... TRunner>
std::map<ExpoTutorialPhase, std::unique_ptr<ExpoTutorialPhaseRunner>> MakeRunners() {
  std::map<ExpoTutorialPhase, std::unique_ptr<ExpoTutorialPhaseRunner>> runners;
  const auto add = [&](std::unique_ptr<ExpoTutorialPhaseRunner> runner) {
    // The key comes from the runner itself, so the map plays in enum order whatever the order of
    // the template arguments. Two runners with the same phase would leave only the later one.
    runners[runner->Phase()] = std::move(runner);
  };
  (add(std::make_unique<TRunner>()), ...);
  return runners;
}

}  // namespace

ExpoTutorialManager::ExpoTutorialManager(ExpoTutorialScene& scene)
    : _context(scene),
      _runners(
          MakeRunners<ExpoTutorialPhaseRunnerIntro, ExpoTutorialPhaseRunnerStart,
                      ExpoTutorialPhaseRunnerShowMoveControl, ExpoTutorialPhaseRunnerReachToDoctor,
                      ExpoTutorialPhaseRunnerTalkToDoctor, ExpoTutorialPhaseRunnerOpenSideMenu,
                      ExpoTutorialPhaseRunnerOpenBinderView, ExpoTutorialPhaseRunnerCloseBinderView,
                      ExpoTutorialPhaseRunnerStampIntro, ExpoTutorialPhaseRunnerStampShow,
                      ExpoTutorialPhaseRunnerStampCardDescription,
                      ExpoTutorialPhaseRunnerTapStampCard, ExpoTutorialPhaseRunnerEnd>()) {}

Task<> ExpoTutorialManager::InitializeAsync(std::optional<std::int32_t> masterExpoTutorialTextId,
                                            CancelToken token) {
  // No id counts as 0, and an id without a record begins at Intro.
  const std::int32_t from = masterExpoTutorialTextId.value_or(0);
  const auto* text = MasterDataManager::Current().ExpoTutorialText->GetRecordById(from);
  _currentPhase = text ? static_cast<ExpoTutorialPhase>(text->Phase) : ExpoTutorialPhase::Intro;
  // The runners append to their lists, so a second call would give them their texts twice.
  for (const auto& [phase, runner] : _runners) runner->PrepareTutorialTexts(from);
  for (const auto& [phase, runner] : _runners) {
    // Resuming in OpenSideMenu, which is 5, skips the runners of phases 0 to 4 in that order.
    if (phase < _currentPhase) co_await runner->SkipAsync(_context, token);
  }
  if (_currentPhase != ExpoTutorialPhase::Intro) co_return;
  // The cast is unchecked and relies on the runner under Intro being an
  // ExpoTutorialPhaseRunnerIntro.
  auto& intro = static_cast<ExpoTutorialPhaseRunnerIntro&>(*_runners.at(_currentPhase));
  co_await intro.PreloadAsync(_context, token);
}

Task<> ExpoTutorialManager::ExecuteAsync(CancelToken token) {
  // If the phase has no runner of its own, lower_bound takes the next one that has.
  const auto first = _runners.lower_bound(_currentPhase);
  if (first != _runners.end()) co_await first->second->PrepareAsync(_context, token);
  for (auto runner = first; runner != _runners.end(); ++runner) {
    _currentPhase = runner->first;
    co_await runner->second->ExecuteAsync(_context, token);
  }
}

}  // namespace Zorvan
