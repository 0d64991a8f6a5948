#pragma once

#include "tour/Visitor.h"

// Steps of the guided tour of the Expo, for its chapter and for tests.
namespace Zorvan::ExpoTour {

// A Saturday, when the Expo is open.
inline const DateTime Noon(2026, 4, 4, 12, 0, 0);

// Through all that the professor says, until he has finished.
void Listen(Visitor& visitor);
bool IsTalking(const Visitor& visitor);
// Up to him, and a tap.
void AskProfessor(Visitor& visitor);
// From the menu's button to the open binder.
void OpenBinder(Visitor& visitor);
void CloseBinder(Visitor& visitor);
// The stamp of the tour, with what it brings.
void GetStamp(Visitor& visitor);

}  // namespace Zorvan::ExpoTour
