/*
 * Draws the pages as round dots in a centred row. Set adds dots when there are too few and then
 * updates them all; surplus ones are switched off and kept for a higher count.
 */
#include "app/ui/lists/Pager.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

namespace {

constexpr float DotSize = 20;

}  // namespace

Pager::Pager() : OnColor(Theme::Current().Accent), OffColor(Theme::Current().Line) {}

void Pager::BuildParts() {
  // An object that brings its own layout keeps it, and its height.
  if (Get<LayoutGroup>()) return;
  auto* row = Owner()->Add<HorizontalLayoutGroup>();
  row->Alignment = ChildAlignment::MiddleCenter;
  row->Spacing = DotSize;
  row->ExpandHeight = false;
  Owner()->GetOrAdd<LayoutElement>()->PreferredHeight = DotSize * 2;
}

void Pager::Set(int selectedIndex, int totalCount) {
  _selected = selectedIndex;
  _count = totalCount;
  while (static_cast<int>(_dots.size()) < totalCount) {
    auto* dot = CreateUi("Dot", Owner())->Add<Image>();
    dot->SetCorners(DotSize / 2);
    auto* size = dot->Owner()->Add<LayoutElement>();
    size->PreferredWidth = size->PreferredHeight = DotSize;
    _dots.push_back(dot);
  }
  // After 5 pages and then 3, dots 3 and 4 are off. An index outside the pages lights no visible
  // dot.
  for (int i = 0; i < static_cast<int>(_dots.size()); ++i) {
    _dots[i]->SetActive(i < totalCount);
    _dots[i]->SetColor(i == selectedIndex ? OnColor : OffColor);
  }
}

}  // namespace Zorvan
