#pragma once

namespace Zorvan {

class RandomEvening;

// Whether everybody can still do what people do in this place: end their songs, walk, sit on every
// seat, be read and heard by all, and go home in the end. What fails is complained of.
void CheckFreedom(RandomEvening& evening);

}  // namespace Zorvan
