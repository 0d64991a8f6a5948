#include "app/ui/layout/TurningForm.h"

#include <algorithm>
#include <utility>

#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

void TurningForm::Add(SceneObject* root, Source source) {
  auto* form = root->Add<TurningForm>();
  form->_key = source.Key();
  form->_source = std::move(source);
  form->_parts = PartsOf(root);
  Screen::Current().OnChanged().Subscribe(form, [form] { form->FollowScreen(); });
}

std::vector<TurningForm::Part> TurningForm::PartsOf(SceneObject* root) {
  std::vector<Part> parts;
  for (SceneObject* object : root->Descendants(true)) {
    if (object != root && object->Get<RectTransform>())
      parts.push_back({object, object->Name(), PlaceOf(object)});
  }
  return parts;
}

TurningForm::Place TurningForm::PlaceOf(SceneObject* part) {
  const auto* rect = RectTransform::Of(part);
  Place place{.AnchorMin = rect->AnchorMin(),
              .AnchorMax = rect->AnchorMax(),
              .Pivot = rect->Pivot(),
              .Position = rect->AnchoredPosition(),
              .Size = rect->SizeDelta()};
  if (const auto* element = part->Get<LayoutElement>()) {
    place.Least = {element->MinWidth, element->MinHeight};
    place.Preferred = {element->PreferredWidth, element->PreferredHeight};
  }
  return place;
}

// Where both templates agree, it stays as the view has made it since.
void TurningForm::Move(SceneObject* part, const Place& from, const Place& to) {
  const Place now = PlaceOf(part);
  const auto changed = [&](Vector2 Place::*value) {
    const Vector2 before = from.*value, after = to.*value, is = now.*value;
    return Vector2{before.X == after.X ? is.X : after.X, before.Y == after.Y ? is.Y : after.Y};
  };
  auto* rect = RectTransform::Of(part);
  rect->SetAnchors(changed(&Place::AnchorMin), changed(&Place::AnchorMax));
  rect->SetPivot(changed(&Place::Pivot));
  rect->SetSizeDelta(changed(&Place::Size));
  rect->SetAnchoredPosition(changed(&Place::Position));
  if (auto* element = part->Get<LayoutElement>()) {
    const Vector2 least = changed(&Place::Least), preferred = changed(&Place::Preferred);
    element->MinWidth = least.X;
    element->MinHeight = least.Y;
    element->PreferredWidth = preferred.X;
    element->PreferredHeight = preferred.Y;
  }
}

void TurningForm::FollowScreen() {
  const std::string key = _source.Key();
  if (key == _key) return;
  _key = key;
  // Below an inactive object the other form never comes to life.
  SceneObject* aside = CreateUi("aside", Owner()->Parent());
  const AtEnd remove([aside] { Destroy(aside); });
  aside->SetActive(false);
  const std::vector<Part> others = PartsOf(_source.Instantiate(key, aside));
  // One with other parts can't say where these belong.
  if (!std::ranges::equal(_parts, others, {}, &Part::Name, &Part::Name)) return;
  for (std::size_t i = 0; i < _parts.size(); ++i) {
    const Place from = std::exchange(_parts[i].Drawn, others[i].Drawn);
    if (_parts[i].Object && from != others[i].Drawn)
      Move(_parts[i].Object.Get(), from, others[i].Drawn);
  }
}

}  // namespace Zorvan
