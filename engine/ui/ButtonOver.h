#pragma once

namespace Zorvan {

class Button;
class SceneObject;

// Makes the whole of an object one button, also where it shows nothing. A list does that to its rows.
Button* ButtonOver(SceneObject* object);

}  // namespace Zorvan
