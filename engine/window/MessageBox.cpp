/*
 * Builds a column with a text and a button in a side window and blocks in its loop until that is
 * closed. The button, Enter and Escape all do so through the same Close.
 */
#include "engine/window/MessageBox.h"

#include <exception>

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Text.h"
#include "engine/ui/Theme.h"
#include "engine/window/SideWindow.h"

namespace Zorvan {

bool ShowMessageBox(const std::string& title, const std::string& text) {
  if (!Window::IsPossible()) return false;
  try {
    SideWindow window(title);
    const Theme& theme = Theme::Current();
    auto* column = window.Root()->Add<VerticalLayoutGroup>();
    column->Alignment = ChildAlignment::MiddleCenter;
    column->Padding = Padding(theme.SpaceLarge * 2);
    column->Spacing = theme.SpaceLarge * 2;
    auto* message = CreateUi("messageText", window.Root())->Add<Text>();
    message->SetAlignment(HorizontalAlignment::Center);
    message->SetText(text);
    auto* button = CreateWidget<Button>("okButton", window.Root());
    button->SetLabel("OK");
    // Both listeners hold the local window by reference, which works because Run returns before it
    // goes out of scope.
    button->OnClick.AddListener([&] { window.Close(); });
    App::Current().OnPhase(FramePhase::Input, [&] {
      const Input& input = Input::Current();
      if (input.WentDown(Key::Enter) || input.WentDown(Key::Escape)) window.Close();
    });
    window.Run();
    // Closing the window by its frame also counts as read.
    return true;
  } catch (const std::exception&) {
    // A failure while the window is built or runs ends here, after unwinding has destroyed it.
    return false;
  }
}

}  // namespace Zorvan
