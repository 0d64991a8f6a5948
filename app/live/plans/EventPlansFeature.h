#pragma once

namespace Zorvan {

// Where game masters plan forum events, and what is announced on arrival.
void AddEventPlansFeature();

}  // namespace Zorvan
