/*
 * Checks that a form turned from one template to another ends up just as if the other template had
 * drawn it at once. Draw hands a template text to the loader, Turn applies a FormChange to an open
 * form, and Describe writes the resulting objects as text, so that two forms can be compared as
 * strings. The test runs a table of short templates through this in both directions. At the end it
 * makes sure that the table has a line for each key the templates know.
 */
#include "app/ui/layout/FormChange.h"

#include <algorithm>
#include <set>
#include <sstream>
#include <typeinfo>

#include "engine/assets/Template.h"
#include "engine/assets/TemplateAttributes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"
#include "tests/support/AppTest.h"

namespace Zorvan {
namespace {

class FormChangeTest : public AppTest {
 protected:
  FormChangeTest() {
    // The source ignores the name it is asked for and returns whatever _template holds at that
    // moment. Draw therefore sets the text before it instantiates.
    Template::AddSource([this](std::string_view) { return _template; });
  }

  SceneObject* Draw(const std::string& text, SceneObject* parent) {
    _template = text;
    return Template::Instantiate<Component>("Form", parent)->Owner();
  }
  // An open form that the first template has drawn, and then the second.
  SceneObject* Turn(const std::string& before, const std::string& after) {
    SceneObject* form = Draw(before, _canvas->Owner());
    SceneObject* aside = CreateUi("aside", _canvas->Owner());
    // The models hang below an inactive object, so that the form is the one that shows.
    aside->SetActive(false);
    // C++ leaves open which of the two drawings comes first. That does no harm, since a call of
    // Draw sets its text and uses it before the other call begins.
    FormChange(Draw(before, aside), Draw(after, aside)).Apply(form);
    return form;
  }

  Canvas* _canvas = Canvas::Create("Screen");

 private:
  // The text that the source gives next; shared by all drawings of a test.
  std::string _template;
};

// The closing space keeps neighbouring values apart: (1,2) and (3,4) become "1,2 3,4 " and not
// "1,23,4".
std::ostream& operator<<(std::ostream& out, Vector2 value) {
  return out << value.X << ',' << value.Y << ' ';
}
std::ostream& operator<<(std::ostream& out, const Color& color) {
  return out << color.ToHex() << ' ';
}
std::ostream& operator<<(std::ostream& out, const Corners& corners) {
  return out << corners.TopLeft << ' ' << corners.BottomRight << ' ';
}

// All that a template can say of the objects below this one.
void Describe(const SceneObject* object, std::ostream& out) {
  // Begins with the children, so the name and state of the form's own root stay out of the
  // comparison. Children are written in their order, depth first, so a part in the wrong place
  // counts as a difference.
  for (const SceneObject* part : object->Children()) {
    out << '\n' << part->Name() << ' ' << part->IsActiveSelf() << ' ';
    // A sorted set, because a turn may add a component later than a fresh drawing would. The order
    // of the components, and two of one type, make no difference here.
    std::set<std::string> components;
    for (const Component* component : part->Components())
      components.insert(typeid(*component).name());
    for (const std::string& name : components) out << name << ' ';
    const auto* rect = part->Get<RectTransform>();
    out << rect->AnchorMin() << rect->AnchorMax() << rect->AnchoredPosition() << rect->SizeDelta();
    // Values are written only where the component exists. One that a turn should have removed
    // still shows, through its type name above.
    if (const auto* element = part->Get<LayoutElement>()) {
      out << element->MinWidth << ' ' << element->MinHeight << ' ' << element->PreferredWidth << ' '
          << element->PreferredHeight << ' ' << element->FlexibleWidth << ' '
          << element->IgnoreLayout << ' ';
    }
    if (const auto* fitter = part->Get<ContentSizeFitter>())
      out << static_cast<int>(fitter->Horizontal) << static_cast<int>(fitter->Vertical) << ' ';
    // What the kinds of layout share is written here once; the stack and the grid add their own
    // values below.
    if (const auto* group = part->Get<LayoutGroup>())
      out << group->Padding.Left << ' ' << static_cast<int>(group->Alignment) << ' ';
    if (const auto* stack = part->Get<StackLayoutGroup>())
      out << stack->Spacing << ' ' << stack->ExpandWidth << ' ';
    if (const auto* grid = part->Get<GridLayoutGroup>())
      out << grid->CellSize << grid->Spacing << static_cast<int>(grid->Constraint) << ' ';
    if (const auto* group = part->Get<CanvasGroup>()) out << group->Alpha << ' ';
    // Colour and touch belong to the common base, so texts and pictures are covered here too.
    if (const auto* graphic = part->Get<Graphic>())
      out << graphic->GetColor() << graphic->RaycastTarget << ' ';
    if (const auto* text = part->Get<Text>()) {
      const TextStyle& style = text->Style();
      out << text->GetText() << ' ' << style.Size << ' ' << static_cast<int>(style.Weight) << ' '
          << static_cast<int>(style.Horizontal) << static_cast<int>(style.Vertical) << ' '
          << style.AutoSize << ' ' << style.MinSize << ' ';
    }
    if (const auto* picture = part->Get<RawImage>()) out << picture->GetCorners();
    if (const auto* image = part->Get<Image>()) {
      const ImageLook& look = image->Look();
      // The sprite is written as its address, so two images agree only if they use the same sprite
      // object. A missing gradient reads like a clear one.
      out << image->Icon() << ' ' << image->GetSprite().get() << ' ' << look.Corners
          << look.Gradient.value_or(Color::Clear()) << look.BorderColor << look.BorderWidth << ' '
          << look.Shadow.Blur << ' ';
    }
    Describe(part, out);
  }
}
std::string Described(const SceneObject* form) {
  std::ostringstream out;
  Describe(form, out);
  return out.str();
}

TEST_F(FormChangeTest, WhateverATemplateSaysFollowsATurn) {
  // A row names the key it stands for and two templates that differ by it. Some keys come more
  // than once because they reach different components: align sets the group's alignment on a row,
  // but the text style on a text.
  const struct {
    const char* Key;
    const char* Upright;
    const char* Lying;
  } lines[] = {{"at", "panel a at=top", "panel a"},
               {"offset", "panel a at=top offset=1,2", "panel a at=top"},
               {"margin", "panel a at=fill margin=9", "panel a at=fill"},
               {"width", "panel a width=50", "panel a"},
               {"height", "scroll a height=300", "scroll a"},
               {"least", "panel a least=50,60", "panel a"},
               {"flex", "scroll a flex=1", "scroll a height=50"},
               {"fit", "row a fit=both", "row a"},
               {"layout", "panel a layout=column", "panel a layout=grid"},
               {"layout", "row a padding=8", "column a padding=8"},
               {"padding", "row a padding=8", "row a"},
               {"align", "row a align=top", "row a"},
               {"align", "text a align=right", "text a"},
               {"spacing", "column a spacing=7", "column a"},
               {"spacing", "grid a spacing=7", "grid a"},
               {"expand", "row a expand=true", "row a"},
               {"cell", "grid a cell=50,60", "grid a"},
               {"columns", "grid a columns=3", "grid a"},
               {"role", "text a role=title", "text a"},
               {"size", "text a size=99", "text a"},
               {"shrink", "text a shrink=true", "text a"},
               {"style", "button a style=icon", "button a"},
               {"color", "text a color=accent", "text a"},
               {"color", "panel a color=accent", "panel a"},
               {"color", "card a", "column a"},
               {"corner", "image a corner=9", "image a"},
               {"corner", "picture a corner=9", "picture a"},
               {"border", "image a border=accent,3", "image a"},
               {"shadow", "card a shadow=9", "card a"},
               {"gradient", "image a gradient=accent", "image a"},
               {"alpha", "panel a alpha=0.5", "panel a"},
               {"mask", "panel a mask=true", "panel a"},
               {"touch", "image a touch=false", "image a"},
               {"text", "text a text=up", "text a text=down"},
               {"label", "button a label=up", "button a"},
               {"label", "toggle a label=up", "toggle a"},
               {"icon", "button a icon=close", "button a"},
               {"icon", "icon a icon=close", "icon a"},
               {"sprite", "image a sprite=imgProfileDefault@2x.png", "image a"},
               {"back", "button a back=true", "button a"},
               {"enter", "button a enter=true", "button a"},
               {"active", "panel a active=false", "panel a"}};
  // Collects the keys that had a row; repeated ones count once.
  std::set<std::string_view> shown;
  for (const auto& [key, upright, lying] : lines) {
    SCOPED_TRACE(key);
    shown.insert(key);
    const std::string asUpright = Described(Draw(upright, _canvas->Owner()));
    const std::string asLying = Described(Draw(lying, _canvas->Owner()));
    // Guards the two checks below. If Describe left out the value in question, both texts would be
    // equal and the turn would pass without having done anything.
    EXPECT_NE(asUpright, asLying);
    EXPECT_EQ(Described(Turn(upright, lying)), asLying);
    // The way back matters as much. With "width=50" against no width, one direction must set the
    // value and the other must restore the default instead of leaving 50 behind.
    EXPECT_EQ(Described(Turn(lying, upright)), asUpright);
  }
  // A key added to the templates fails here until the table has a row for it.
  for (const std::string_view key : TemplateAttributes::Keys())
    EXPECT_TRUE(shown.contains(key)) << key;
}

}  // namespace
}  // namespace Zorvan
