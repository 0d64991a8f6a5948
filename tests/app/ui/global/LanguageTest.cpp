/*
 * Switches the language from Japanese to English on a row of screens and looks for Japanese
 * letters in the texts that are left. Each round sets Japanese before it opens the screen, so that
 * there is something to change. The place and control in the failure message tell which text was
 * forgotten.
 */
#include <gtest/gtest.h>

#include "app/text/UserLanguage.h"
#include "engine/core/SceneManager.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Text.h"
#include "tour/Arrivals.h"
#include "tour/Outing.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

bool IsJapanese(const std::string& text) {
  for (std::size_t at = 0; at < text.size();) {
    const char32_t letter = Utf8::Next(text, at);
    // The range runs from the first hiragana through katakana to the end of the common ideographs.
    // Japanese punctuation such as 、 and 。 lies before it and does not count.
    if (letter >= U'ぁ' && letter <= U'鿿') return true;
  }
  return false;
}

// In what stays open when one goes to the settings, and in what one opens once more afterwards.
TEST(LanguageTest, WhatShowsFollowsTheLanguage) {
  Outing out;
  Visitor& mio = out.SignIn({.Name = "Mio", .IsPerformer = true});
  const struct {
    std::int32_t Place;
    const char* Opens;
    bool Stays = true;
  } screens[] = {{Plaza, nullptr},
                 {Plaza, "openChatButton"},
                 {Plaza, "MiniMapPanel(Clone)/openButton"},
                 {SongHouse, "LiveChatToggle/button"},
                 {SongRoom, "karaokeToggle"},
                 {Plaza, "EmoteButton/button", false},
                 {Plaza, "TextEmoteButton/button", false}};
  for (const auto& [place, opens, stays] : screens) {
    mio.In([] { UserLanguage().Set(SystemLanguage::Japanese); });
    mio.GoTo(place);
    if (opens) mio.Tap(opens);
    AwaitRest(mio);
    // Such a screen is closed before the switch and opened again after it, so it only has to be
    // right when it opens anew.
    if (!stays) mio.PressBack();
    mio.In([] { UserLanguage().Set(SystemLanguage::English); });
    if (!stays) mio.Tap(opens);
    AwaitRest(mio);
    for (const Text* text : mio.GetApp().Scenes().FindAll<Text>()) {
      EXPECT_FALSE(IsJapanese(text->GetText()))
          << place << " " << (opens ? opens : "") << ": " << text->Name() << " below "
          << text->Owner()->Parent()->Name() << ": " << text->GetText();
    }
  }
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

}  // namespace

}  // namespace Zorvan
