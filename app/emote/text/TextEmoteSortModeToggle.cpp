/*
 * Keeps the chosen order in currentSortMode, which the button's text and the wheel's selection are
 * both taken from. A click opens the wheel; a decision there stores the mode, hides the wheel,
 * renews the text and then tells the owner through onChangeSortMode. CreateSelector has to run
 * before the first click, since the click handler uses the wheel unchecked.
 */
#include "app/emote/text/TextEmoteSortModeToggle.h"

#include "app/core/MainSystem.h"
#include "app/text/UserLanguage.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Template.h"

namespace Zorvan {

void TextEmoteSortModeToggle::OnCreate() {
  _sortButton->AddClickSeEvent(Se::Ok);
  _sortButton->OnClick.AddListener([this] { OnClick(); });
  // The text holds a translated name, so it has to be built anew when the language changes.
  UserLanguage().Subscribe(this, [this] { UpdateDisplay(); });
}

void TextEmoteSortModeToggle::CreateSelector(SceneObject* parent) {
  _selector = Template::Instantiate<SelectorUI<TextEmoteSortMode>>("Emote/SortSelector", parent);
  _selector->OnDecide = [this](TextEmoteSortMode mode) { OnSortModeDecide(mode); };
  _selector->SetDataList({TextEmoteSortMode::Default, TextEmoteSortMode::RecentUsed},
                         TextEmoteSortModeExtensions::GetName);
  MainSystem::Instance()->AddBackKeyCover(_selector.Get(), &SelectorUI<TextEmoteSortMode>::Dismiss);
  HideSelector();
}

void TextEmoteSortModeToggle::UpdateDisplay() {
  _sortText->SetText(TextEmoteSortModeExtensions::GetName(currentSortMode) + "　▼");
}

void TextEmoteSortModeToggle::OnClick() {
  _selector->SetActive(true);
  // Set at each opening, so that the wheel starts from the mode in force and not from where it was
  // last left.
  _selector->SetSelected(currentSortMode);
}

void TextEmoteSortModeToggle::OnSortModeDecide(TextEmoteSortMode mode) {
  // Stored first, because UpdateDisplay reads it, and so does a listener that looks at the field.
  currentSortMode = mode;
  HideSelector();
  UpdateDisplay();
  if (onChangeSortMode) onChangeSortMode(mode);
}

}  // namespace Zorvan
