#pragma once

#include <string>

#include "app/api/ops/content/UserContentType.h"
#include "tour/Visitor.h"

namespace Zorvan {

// What people do around profiles, for the tour and for tests.

// Whether the other stands on the watcher's screen where they stand on their own.
bool Sees(Visitor& watcher, Visitor& other);
// By a tap on whom it shows.
void OpenProfile(Visitor& viewer, Visitor& other);
// Until the profile that is being opened has loaded and takes taps.
void WaitForProfile(Visitor& viewer);
// On the wheel that is open.
void ChooseOnWheel(Visitor& visitor, int entry);
// The middle of one of the city's own pictures, in the shape that the cropper would give it.
void UploadPicture(Visitor& owner, UserContentType type, const std::string& key);
void AddLink(Visitor& owner, const std::string& name, const std::string& url);
void WearBadge(City& city, Visitor& owner, std::int32_t masterItemId);
// A performer takes a room of the tower and goes live where she stands.
void GoLive(Visitor& performer);

}  // namespace Zorvan
