#pragma once

namespace Zorvan {

class SceneObject;

// Gives a part of an open form what its second template says otherwise than its first: the place,
// the layout and the look of a text. The rest stays as the form has made it since. Both are parts
// of those templates, and `parent` is what the second one lies in.
void TakeDrawnValues(SceneObject* part, const SceneObject* before, const SceneObject* after,
                     const SceneObject* parent);

// What the template sets of the form's own components.
void TakeTunedValues(SceneObject* form, const SceneObject* after);

}  // namespace Zorvan
