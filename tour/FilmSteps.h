#pragma once

namespace Zorvan {

class Visitor;

// Until the film that plays has come so far: a picture then shows the scene that it means, and no
// dissolve.
void AwaitFilm(Visitor& visitor, double seconds);

}  // namespace Zorvan
