#pragma once

#include <cstdint>

#include "app/api/ops/expo/ExpoRecords.h"
#include "app/api/ops/expo/VirtualCpsRecords.h"

namespace Zorvan {

struct Call;
struct MasterArea;
struct MasterStampCard;

// How far the signed-in character has come with the guided tour. Who has finished it stays so, also
// when they take it again.
ZivazExpoTutorialProgressShowResponse ShowExpoTour(Call& call);
void SaveExpoTour(Call& call, const ZivazExpoTutorialProgressSaveRequest& progress);
void FinishExpoTour(Call& call);
// The tour's place has no session: who has never told of the tour has not been there.
bool HasBegunExpoTour(const Call& call);
std::int32_t ExpoTourArea(const Call& call);

// What visitors answer in the presentation. Of one character's answers of a day the last ones
// count.
struct ExpoAnswers {
  EnumZivazExpoVirtualCpsQuestion1Choice Question1;
  EnumZivazExpoVirtualCpsQuestion2Choice Question2;
};
EnumZivazExpoVirtualCpsFuture RecordAnswers(Call& call, const ExpoAnswers& answers);
std::int64_t CountOwnAnswers(Call& call);
// The real side are those who answer at the terminals of the halls.
VirtualCpsFutureAggregate AggregateFutures(Call& call);
ZivazExpoVirtualCpsDataShareResponse CountAnswers(Call& call);

bool IsExpoOpen(const Call& call);
bool IsOfExpo(const Call& call, const MasterArea& area);
// The card that the visitors' binder holds; none without an Expo.
const MasterStampCard* ExpoStampCard(const Call& call);
bool HasAllStamps(Call& call, const MasterStampCard& card);

}  // namespace Zorvan
