/*
 * Rewrites a label when the user's language changes, by calling a stored function that looks the
 * text up afresh.
 */
#include "app/text/LocalizedText.h"

#include "app/text/LocalizeUtil.h"
#include "app/text/UserLanguage.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Text.h"

namespace Zorvan {

LocalizedText::LocalizedText(std::string key, std::string defaultText)
    : _text([this, key = std::move(key), defaultText = std::move(defaultText)] {
        // With an empty default, the label's present text is the fallback, so a missing key leaves
        // it unchanged.
        return LocalizeUtil::GetTextByMasterData(
            key, defaultText.empty() ? Get<Text>()->GetText() : defaultText);
      }) {}

void LocalizedText::Show(Text* label, CatalogueText text) {
  // A former component would otherwise stay subscribed and write its old text over the new one.
  if (auto* former = label->Get<LocalizedText>()) Destroy(former);
  label->SetText(text({}));
  label->Owner()->Add<LocalizedText>([text] { return text({}); });
}

void LocalizedText::OnCreate() {
  UserLanguage().Subscribe(this, [this] { UpdateLanguage(); });
}

void LocalizedText::UpdateLanguage() {
  if (auto* label = Get<Text>()) label->SetText(_text());
}

}  // namespace Zorvan
