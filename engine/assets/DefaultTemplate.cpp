/*
 * Builds a layout for the parts that a component declares. Build takes the form from the root's
 * components, makes the container if one is declared, and lets the method for that form set up the
 * stacks _header, _corner, _content and _actions. Only then can Place run for the elements still
 * unlinked: PlaceOf picks a stack by type and name, and Dress styles the object there. _hasTitle
 * and _hasPrimary are carried from one element to the next, so the order of the elements decides
 * which title and which button stand out.
 */
#include "engine/assets/DefaultTemplate.h"

#include <algorithm>

#include "engine/assets/TemplateBuilder.h"
#include "engine/graphics/Icons.h"
#include "engine/text/Ascii.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ContentSizeFitter.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollFit.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

namespace {

constexpr float DialogWidth = 880;
// Wider ones are hard to take in at a glance.
constexpr float WidestContent = 1400;
constexpr float RowHeight = 168;
constexpr float PictureHeight = 420;
constexpr float CornerButton = 80;
constexpr float RowButtonWidth = 240;

// Only the element's name is lowered, so `word` has to be given in lower case.
bool Contains(const ElementBase& element, std::string_view word) {
  return Ascii::Lower(element.Name()).find(word) != std::string::npos;
}

// Goes by the name, since BuildDialog counts buttons before Place has made their components.
bool IsButton(const ElementBase& element) {
  return element.Name().ends_with("Button") || element.Name().ends_with("buttons");
}

// The longest icon name that the part's own name holds, not counting what it says of its kind.
std::string IconFor(const ElementBase& element) {
  const std::string name = Ascii::Lower(LabelFromName(element.Name()));
  std::string best;
  for (const Icon& icon : AllIcons()) {
    if (icon.Name.size() > best.size() && name.find(icon.Name) != std::string::npos)
      best = icon.Name;
  }
  // Among equally long names the first in AllIcons stays. An empty result makes Dress draw a plain
  // coloured area instead.
  return best;
}

// Repeated calls for one object reach the same LayoutElement, so its fields can be set one by one.
LayoutElement* SizeOf(SceneObject* object) { return object->GetOrAdd<LayoutElement>(); }

}  // namespace

// Makes only the first container that isn't linked yet, and links it so that Build doesn't place
// it again. Without one the root itself comes back, so the caller has a parent either way.
SceneObject* AddContainer(const std::vector<ElementBase*>& elements, SceneObject* root) {
  for (ElementBase* element : elements) {
    if (!element->IsContainer() || element->IsLinked()) continue;
    RectTransform::Of(root)->Stretch();
    SceneObject* container = CreateUi(element->Name(), root);
    RectTransform::Of(container)->Stretch();
    Component* component = AddElement(*element, container);
    element->Link(*container);
    // The cast relies on IsContainer, which Element answers by whether its type derives from
    // ITemplateContainer.
    return dynamic_cast<ITemplateContainer*>(component)->PartsRoot();
  }
  return root;
}

void DefaultTemplate::Build() {
  // If several components wish for a form, the last one decides; if none does, it stays Panel.
  for (Component* component : _root->Components()) {
    if (const auto* wish = dynamic_cast<ITemplateForm*>(component)) _form = wish->GetTemplateForm();
  }
  SceneObject* around = AddContainer(_elements, _root);
  // Each case sets all four stacks, which Place, PlaceOf and Dress rely on. Several of them may be
  // the same object.
  switch (_form) {
    case TemplateForm::Dialog: BuildDialog(around); break;
    case TemplateForm::Screen: BuildScreen(); break;
    case TemplateForm::Row: BuildRow(); break;
    case TemplateForm::Panel: BuildPanel(); break;
  }
  // A count of 0, as Tuned has, means a value without an object. Linked elements, such as the
  // container made above, have theirs already.
  for (ElementBase* element : _elements) {
    if (element->DefaultCount() > 0 && !element->IsLinked()) Place(*element);
  }
  // Hides the whole scroll area and not just its content, for a dialog that has nothing but a
  // title and buttons.
  if (_form == TemplateForm::Dialog && _content->Children().empty()) {
    _content->GetInParents<ScrollView>()->SetActive(false);
  }
  // In a panel all of them are _root, which must stay visible even without children.
  for (SceneObject* stack : {_header, _corner, _actions}) {
    if (stack && stack != _root && stack->Children().empty()) stack->SetActive(false);
  }
}

// The kind of group follows isRow, so callers that fetch it again must ask for the horizontal one
// after true and the vertical one after false.
SceneObject* DefaultTemplate::Stack(std::string_view name, SceneObject* parent, bool isRow) {
  SceneObject* object = CreateUi(std::string(name), parent);
  const float spacing = Theme::Current().Space;
  if (isRow) {
    auto* row = object->Add<HorizontalLayoutGroup>();
    row->Alignment = ChildAlignment::MiddleCenter;
    row->Spacing = spacing;
  } else {
    auto* column = object->Add<VerticalLayoutGroup>();
    column->Alignment = ChildAlignment::UpperCenter;
    column->Spacing = spacing;
  }
  return object;
}

void DefaultTemplate::BuildDialog(SceneObject* around) {
  const Theme& theme = Theme::Current();
  RectTransform::Of(_root)->Stretch();
  SceneObject* card = Stack("Card", around, false);
  // The height of 400 is only a start: the fitter below replaces it with what the column prefers.
  RectTransform::Of(card)->Pin({0.5f, 0.5f}, {}, {DialogWidth, 400});
  Theme::StyleCard(card->Add<Image>());
  auto* column = card->Get<VerticalLayoutGroup>();
  column->Padding = Padding(theme.SpaceLarge + theme.SpaceSmall);
  column->Spacing = theme.Space * 1.5f;
  auto* fitter = card->Add<ContentSizeFitter>();
  fitter->Vertical = SizeFit::Preferred;
  fitter->MarginInParent = theme.SpaceLarge;

  _header = Stack("Header", card, false);
  // Whatever it holds, the dialog stays on the screen.
  auto* scroll = CreateWidget<ScrollView>("Scroll", card);
  scroll->Owner()->Add<ScrollFit>();
  _content = scroll->Content()->Owner();
  _content->Get<VerticalLayoutGroup>()->Alignment = ChildAlignment::UpperCenter;

  int buttons = 0;
  // The direction of _actions has to be settled before a button is placed. Lists count with their
  // DefaultCount: one button and a list of two make 3, so they stand below each other. Close
  // buttons are left out because PlaceOf moves them to the corner when another element's name ends
  // with "Button".
  for (const ElementBase* part : _elements) {
    if (IsButton(*part) && !Contains(*part, "close")) buttons += part->DefaultCount();
  }
  const bool areBeside = buttons <= 2;
  _actions = Stack("Actions", card, areBeside);
  if (areBeside) _actions->Get<HorizontalLayoutGroup>()->ExpandWidth = true;

  _corner = Stack("Corner", card, true);
  RectTransform::Of(_corner)->Pin({1, 1}, {-theme.Space, -theme.Space},
                                  {CornerButton, CornerButton});
  // The corner is pinned to its place, so the card's column must neither move it nor keep room for
  // it.
  SizeOf(_corner)->IgnoreLayout = true;
}

void DefaultTemplate::BuildScreen() {
  const Theme& theme = Theme::Current();
  RectTransform::Of(_root)->Stretch();
  auto* background = CreateUi("Background", _root)->Add<Image>();
  background->Rect()->Stretch();
  background->SetColor(theme.Background);

  SceneObject* frame = Stack("Frame", _root, false);
  RectTransform::Of(frame)->Stretch();
  frame->Get<VerticalLayoutGroup>()->Padding = Padding(theme.SpaceLarge);

  _header = Stack("Header", frame, true);
  SizeOf(_header)->PreferredHeight = theme.ControlHeight;
  _header->Get<HorizontalLayoutGroup>()->Alignment = ChildAlignment::MiddleLeft;
  // With corner and header the same, PlaceOf sends a back button here even if it is the only
  // button.
  _corner = _header;

  auto* scroll = CreateWidget<ScrollView>("Scroll", frame);
  SizeOf(scroll->Owner())->FlexibleHeight = 1;
  auto* column = scroll->Content()->Owner()->GetOrAdd<VerticalLayoutGroup>();
  column->Spacing = theme.Space;
  column->Alignment = ChildAlignment::UpperCenter;
  // Splits what exceeds WidestContent between both sides: a root 1920 wide gets (1920 - 1400) / 2
  // = 260 on each, one of 1200 gets 0. The width is read right here, so the root has to be
  // stretched before.
  column->Padding =
      Padding(std::max(0.f, (RectTransform::Of(_root)->Width() - WidestContent) / 2), 0);
  _content = column->Owner();
  // Buttons stand among the other parts of the column. As it has no horizontal group, Dress leaves
  // the quiet ones in their order.
  _actions = _content;
}

void DefaultTemplate::BuildRow() {
  const Theme& theme = Theme::Current();
  auto* row = _root->GetOrAdd<HorizontalLayoutGroup>();
  row->Padding = Padding(theme.Space, theme.SpaceSmall);
  row->Spacing = theme.Space;
  row->Alignment = ChildAlignment::MiddleLeft;
  // A root that already draws something keeps its own look.
  if (!_root->Get<Graphic>()) {
    auto* ground = _root->Add<Image>();
    ground->SetColor(theme.Surface);
    ground->SetCorners(theme.Corner);
  }
  RectTransform::Of(_root)->SetSize(Axis::Vertical, RowHeight);
  SizeOf(_root)->PreferredHeight = RowHeight;
  // PlaceOf sends pictures to _header and close or back buttons to _corner, so in a row both stand
  // before the words.
  _header = _corner = Stack("Pictures", _root, true);
  _content = Stack("Words", _root, false);
  SizeOf(_content)->FlexibleWidth = 1;
  _content->Get<VerticalLayoutGroup>()->Alignment = ChildAlignment::MiddleLeft;
  _content->Get<VerticalLayoutGroup>()->Spacing = 4;
  _actions = Stack("Actions", _root, true);
  _actions->Get<HorizontalLayoutGroup>()->ExpandHeight = false;
}

void DefaultTemplate::BuildPanel() {
  // A layout group that the root already has is kept, with its spacing and direction.
  if (!_root->Get<LayoutGroup>()) {
    auto* column = _root->Add<VerticalLayoutGroup>();
    column->Spacing = Theme::Current().Space;
    column->Alignment = ChildAlignment::UpperCenter;
  }
  // With one object for all four, PlaceOf's choice makes no difference. Dress sees from _corner ==
  // _root that a close button here gets words, not an icon.
  _header = _corner = _content = _actions = _root;
}

void DefaultTemplate::Place(ElementBase& element) {
  for (int i = 0; i < element.DefaultCount(); ++i) {
    // Starts below _content because the right stack is known only later: PlaceOf needs the
    // component's type.
    SceneObject* object = CreateUi(element.Name(), _content);
    Component* component = AddElement(element, object);
    // A group's values hold for the whole template, so it belongs on the root.
    if (dynamic_cast<CanvasGroup*>(component)) {
      Destroy(object);
      // Link takes whichever group the root has by then, an earlier one or the one just added. One
      // is enough, whatever the count.
      if (!_root->Get<CanvasGroup>()) element.AddTo(*_root);
      element.Link(*_root);
      return;
    }
    object->SetParent(PlaceOf(element, component), false);
    // Has to follow SetParent, since Dress tells corner buttons and titles by their parent.
    Dress(element, object, component);
    element.Link(*object);
  }
}

SceneObject* DefaultTemplate::PlaceOf(const ElementBase& element,
                                      const Component* component) const {
  if (dynamic_cast<const Button*>(component)) {
    const bool leaves = Contains(element, "close") || Contains(element, "back");
    const bool hasOthers =
        std::any_of(_elements.begin(), _elements.end(), [&](const ElementBase* other) {
          return other != &element && other->Name().ends_with("Button");
        });
    // A dialog's "CloseButton" goes to the corner beside an "OkButton", but to the actions when it
    // is alone, where it gets words. Where corner and header are one, it goes there in both cases.
    return leaves && (hasOthers || _corner == _header) ? _corner : _actions;
  }
  const bool isRow = _form == TemplateForm::Row;
  const bool isText = dynamic_cast<const Text*>(component);
  // Only the first title goes to the header, as Dress then sets _hasTitle; a second one stays in
  // the content. A row keeps its title among its words.
  if (!isRow && isText && !_hasTitle && Contains(element, "title")) return _header;
  if (isRow && dynamic_cast<const Graphic*>(component) && !isText) {
    return _header;
  }
  return _content;
}

void DefaultTemplate::Dress(const ElementBase& element, SceneObject* object, Component* component) {
  const Theme& theme = Theme::Current();
  const std::string label = LabelFromName(element.Name());
  if (auto* button = dynamic_cast<Button*>(component)) {
    const bool isQuiet = Contains(element, "cancel") || Contains(element, "no") ||
                         Contains(element, "close") || Contains(element, "back");
    if (object->Parent() == _corner && _corner != _root) {
      button->SetLabel("");
      button->SetIcon(Contains(element, "back") ? "back" : "close");
      RectTransform::Of(object)->SetSize({CornerButton, CornerButton});
      Theme::Style(button, ButtonStyle::Quiet);
      // What the form calls the button must not lie over its icon.
      button->Label()->Owner()->SetActive(false);
      SizeOf(object)->PreferredWidth = SizeOf(object)->PreferredHeight = CornerButton;
      // A screen's header also holds the title, which may have been placed earlier, so the back
      // button is moved to the front.
      if (Contains(element, "back")) object->SetSiblingIndex(0);
    } else {
      button->SetLabel(label);
      // In a row the words need the room.
      if (_form == TemplateForm::Row) {
        RectTransform::Of(object)->SetSize({RowButtonWidth, CornerButton});
      }
      // One thing stands out among all that can be done here.
      const bool isSecond = isQuiet || std::exchange(_hasPrimary, true);
      // Quiet buttons never reach std::exchange and so don't use up _hasPrimary: of
      // "CancelButton", "OkButton" and "HelpButton", in this order, "OkButton" becomes primary and
      // the others secondary.
      Theme::Style(button, isSecond ? ButtonStyle::Secondary : ButtonStyle::Primary);
      // The way out stands left of the way on.
      if (isQuiet && _actions->Get<HorizontalLayoutGroup>()) object->SetSiblingIndex(0);
    }
  } else if (auto* text = dynamic_cast<Text*>(component)) {
    const bool isRow = _form == TemplateForm::Row;
    // The name alone isn't enough: a dialog's second title, left in the content, becomes body
    // text.
    const bool isTitle = object->Parent() == _header && Contains(element, "title");
    // The first words of a row say what it is.
    const bool isFirst = isRow && _content->Children().size() == 1 && _elements.size() > 1;
    // The object is below _content already, so for isFirst a count of 1 means that it is alone
    // there. The text of a row with just one element stays body text.
    Theme::Style(text, isTitle   ? TextRole::Heading
                       : isFirst ? TextRole::Label
                                 : TextRole::Body);
    text->SetAlignment(isRow ? HorizontalAlignment::Left : HorizontalAlignment::Center);
    text->SetText(label);
    _hasTitle |= isTitle;
    if (isTitle) SizeOf(object)->FlexibleWidth = 1;
  } else if (auto* toggle = dynamic_cast<Toggle*>(component)) {
    if (auto* words = toggle->GetInChildren<Text>(true)) words->SetText(label);
  } else if (auto* field = dynamic_cast<InputField*>(component)) {
    field->SetPlaceholderText(label);
  } else if (auto* image = dynamic_cast<Image*>(component)) {
    const std::string icon = IconFor(element);
    if (!icon.empty()) {
      image->SetIcon(icon);
      image->SetColor(theme.Accent);
    } else {
      image->SetColor(theme.AccentPale);
      image->SetCorners(theme.Corner);
    }
    SizeOf(object)->PreferredWidth = SizeOf(object)->PreferredHeight = 104;
  } else if (dynamic_cast<RawImage*>(component)) {
    SizeOf(object)->PreferredHeight = PictureHeight;
  } else if (dynamic_cast<ScrollView*>(component)) {
    // Wheels know their own height.
    if (SizeOf(object)->PreferredHeight >= 0) return;
    // Reached only while PreferredHeight is negative, that is, not set; a height from the
    // component itself is kept.
    SizeOf(object)->PreferredHeight = 900;
    SizeOf(object)->FlexibleHeight = 1;
  } else if (!component || dynamic_cast<RectTransform*>(component)) {
    // Something will be put below it.
    auto* column = object->GetOrAdd<VerticalLayoutGroup>();
    // AddPart gives no component for a plain SceneObject or an abstract type, which is how such
    // elements get here.
    column->Spacing = theme.Space;
  }
}

}  // namespace Zorvan
