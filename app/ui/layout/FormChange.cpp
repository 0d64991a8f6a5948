#include "app/ui/layout/FormChange.h"

#include <algorithm>
#include <utility>

#include "engine/assets/Element.h"
#include "engine/assets/TemplateAttributes.h"

namespace Zorvan {

namespace {

// What the template sets of the form's own components.
void TakeTunedValues(SceneObject* form, const SceneObject* after) {
  for (const Component* drawn : after->Components()) {
    for (const Component* own : form->Components()) {
      if (typeid(*own) != typeid(*drawn)) continue;
      for (std::size_t i = 0; i < own->Elements().size(); ++i) {
        ElementBase* element = own->Elements()[i];
        if (element->DefaultCount() == 0) element->CopyFrom(*drawn->Elements()[i], {});
      }
    }
  }
}

}  // namespace

FormChange::FormChange(SceneObject* before, SceneObject* after)
    : _after(after), _allBefore(before->Descendants(true)), _afterOf{{before, after}} {
  for (SceneObject* part : after->Descendants(true)) {
    if (part == after) continue;
    SceneObject* counterpart = FindBefore(part);
    if (counterpart) _afterOf[counterpart] = part;
    _parts.push_back({part, part->Parent(), counterpart});
  }
}

// Names like "mark" occur in many parts: the one in the same part comes first.
SceneObject* FormChange::FindBefore(const SceneObject* after) const {
  SceneObject* found = nullptr;
  for (SceneObject* part : _allBefore) {
    if (part->Name() != after->Name() || _afterOf.contains(part)) continue;
    const auto around = _afterOf.find(part->Parent());
    if (around != _afterOf.end() && around->second == after->Parent()) return part;
    if (!found) found = part;
  }
  return found;
}

void FormChange::Apply(SceneObject* form) {
  FindShown(_allBefore.front(), form);
  _shown[_after] = form;
  TemplateAttributes::TakeOver(form, _allBefore.front(), _after, _after->Parent());
  // What is there already must not come a second time with what is new around it.
  for (const Part& part : _parts) {
    if (part.Before) part.After->SetParent(_after->Parent(), false);
  }
  for (const Part& part : _parts) Put(part);
  for (const SceneObject* part : _allBefore) {
    if (!_afterOf.contains(part)) Destroy(_shown[part]);
  }
  TakeTunedValues(form, _after);
}

// What the form itself has put elsewhere stays there.
void FormChange::FindShown(SceneObject* before, SceneObject* shown) {
  _shown[before] = shown;
  std::vector<SceneObject*> below = shown->Children();
  for (SceneObject* part : before->Children()) {
    const auto found = std::ranges::find(below, part->Name(), &SceneObject::Name);
    if (found == below.end()) continue;
    FindShown(part, *found);
    below.erase(found);
  }
}

void FormChange::Put(const Part& part) {
  SceneObject* parent = _shown[part.Parent];
  SceneObject* shown = part.Before ? _shown[part.Before] : part.After;
  if (!parent || !shown) return;
  _shown[part.After] = shown;
  const bool isNewThere = shown->Parent() != parent;
  shown->SetParent(parent, false);
  PutInOrder(shown, parent, isNewThere);
  if (part.Before) TemplateAttributes::TakeOver(shown, part.Before, part.After, part.Parent);
}

// Behind the one that the template has before it; what the form has added stays where it is.
void FormChange::PutInOrder(SceneObject* shown, const SceneObject* parent, bool isNewThere) {
  const SceneObject* last = std::exchange(_lastPut[parent], shown);
  const int lastPlace = last ? last->SiblingIndex() : -1;
  const bool isBefore = shown->SiblingIndex() < lastPlace;
  if (isNewThere || isBefore) shown->SetSiblingIndex(isBefore ? lastPlace : lastPlace + 1);
}

}  // namespace Zorvan
