#pragma once

namespace Zorvan {

// Forums and meet-and-greets.
void AddForumFeature();

}  // namespace Zorvan
