/*
 * Plays meetings of several people in one place: talk, chat, a lost connection, moderation, and
 * the same encounter over a real network. Meeting and Moderating use visitors that belong to the
 * tour, with the first to arrive on the tour's own screen. MeetingOverTheNetwork makes its own
 * visitors and so has to pace, close and check them itself. The small steps above them are shared
 * and take the person who acts.
 */
#include <chrono>
#include <cmath>
#include <thread>

#include "app/avatar/character/CharacterBase.h"
#include "app/text/UserLanguage.h"
#include "app/user/UserSettings.h"
#include "app/world/moderation/KickUserListDialog.h"
#include "app/world/moderation/console/GMUserScrollItem.h"
#include "engine/audio/MicrophoneDevice.h"
#include "engine/core/AtEnd.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/Chapters.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/Tour.h"

namespace Zorvan {

namespace {


const VisitorProfile Hana{.Name = "ハナ"};

// No send button is tapped: ending the edit as the keyboard's done key does is what sends the
// text. The tap beforehand gives the field its focus.
void Say(Visitor& person, const std::string& text) {
  person.Tap("chatInput");
  person.Type("chatInput", text);
  person.In([&] { person.Find<InputField>("chatInput")->Deactivate(EndEditReason::KeyboardDone); });
}

void Speak(Visitor& person) {
  person.Tap("LiveMicrophone/button");
  person.Tap("VolumeAdjustmentDialog(Clone)/okButton");
  person.In([] {
    // A steady tone stands in for a voice: 1400 radians a second is about 223 Hz, at an amplitude
    // of 0.3.
    Platform::Current().Microphone().SetSignal(
        [](double seconds) { return 0.3f * static_cast<float>(std::sin(seconds * 1400)); });
  });
}

void TurnByButton(Visitor& person) {
  person.Tap("ScreenRotateButton/button");
}

void SpeakEnglish(Visitor& person) {
  person.In([] { UserSettings::Current().UserLanguageSetting.Set(SystemLanguage::English); });
}

// Mio's chat stays closed until she has been mentioned, so that the first picture shows how a
// mention reaches somebody who is not reading. Riku closes his chat before turning the screen and
// opens it again afterwards; the last turn undoes the first.
void Chat(Tour& tour, Visitor& mio, Visitor& riku, Visitor& hana) {
  for (Visitor* person : {&riku, &hana}) person->Tap("openChatButton");
  Say(riku, "こんにちは！");
  Say(hana,
      "@リク こんにちは。きょうは噴水のまわりがにぎやかですね。あとで川のほうへ行きませんか？");
  Say(riku, "@ミオ いっしょにどう？");
  tour.Show("mentioned");
  tour.Tap("openChatButton");
  Say(mio, "@リク 行きたい！");
  tour.Show("chat");
  riku.Tap("closeChatButton");
  SpeakEnglish(riku);
  TurnByButton(riku);
  riku.Tap("openChatButton");
  Say(mio, "Shall we go to the conservatory first?");
  Say(riku, "Sure, see you there.");
  tour.Show("chat-turned", riku);
  for (Visitor* person : {&mio, &riku, &hana}) person->Tap("closeChatButton");
  TurnByButton(riku);
}

void LoseConnection(Tour& tour, Visitor& person) {
  const auto cut = [&](bool isCut) {
    // The weather is changed inside this person's app, hence the In around it.
    person.In([&] { MemoryNetwork::Current().Weather().IsCut = isCut; });
  };
  cut(true);
  person.WaitFor("okButton");
  tour.Show("connection-lost", person);
  cut(false);
  // Nobody taps the button of the dialog. The connection counts as restored when the player exists
  // again and the dialog has gone by itself.
  person.Until([&] { return person.Player() && !person.Find("okButton"); }, "the way back", 100);
  tour.Show("back-again", person);
}

void OpenSettings(Visitor& master) {
  for (const char* control : {MenuButton, "SideMenuSettingButton/button", "environmentButton"}) {
    master.Tap(control);
  }
}

// A relay on a socket counts real seconds, and so must the apps that talk to it.
void KeepRealTime(Visitor& person) {
  // Holds each frame back at its input phase until 1/60 second, 16666 whole microseconds, after
  // the last one was let through. The first does not wait, since next starts as now. The next time
  // is counted from after the sleep, so a slow frame delays the later ones instead of causing a
  // burst to catch up. The lambda is mutable because it carries next from frame to frame.
  person.GetApp().OnPhase(FramePhase::Input, [next = std::chrono::steady_clock::now()]() mutable {
    std::this_thread::sleep_until(next);
    next = std::chrono::steady_clock::now() + std::chrono::microseconds(1'000'000 / 60);
  });
}

void OpenTool(Visitor& master, const char* row) {
  master.WaitFor(row);
  // The button is clicked directly, once the screen has come to rest.
  AwaitRest(master);
  master.Find<Button>(row)->Click();
}

// Presses a control in the row of the person with this name. TItem has to offer Row() with a
// UserName, and Owner(). The rows are searched anew at each try, because they may be filled later;
// a row that lacks the control leaves wanted null and the wait goes on. Among several people of
// one name the last row found with the name decides.
template <class TItem>
void PressInRow(Visitor& master, const std::string& name, const char* control) {
  SceneObject* wanted = nullptr;
  master.Until(
      [&] {
        for (TItem* item : master.GetApp().Scenes().FindAll<TItem>()) {
          if (item->Row()->UserName == name) wanted = item->Owner()->FindDescendant(control);
        }
        return wanted != nullptr;
      },
      "a row for " + name);
  master.Tap(wanted);
}

}  // namespace

void Meeting(Tour& tour) {
  Visitor& mio = tour.Arrive(Plaza, Mio);
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  Visitor& hana = tour.Out().Arrive(Plaza, Hana);
  mio.StandAt({0, 0, -2});
  riku.StandAt({0.9f, 0, 4}, 180);
  hana.StandAt({-1.1f, 0, 2}, 110);
  // Riku is placed at a depth of 4 and walks to 0.6, so the others' apps see him move and not just
  // appear.
  riku.WalkTo({0.9f, 0, 0.6f});
  tour.Show("three-meet");
  Speak(riku);
  tour.Show("riku-speaks");
  tour.Show("riku-speaks-his-side", riku);
  Chat(tour, mio, riku, hana);
  LoseConnection(tour, hana);

  riku.GoTo(Conservatory);
  tour.Show("riku-has-left");
  mio.GoTo(Conservatory);
  // Set relative to Mio, because her place after entering is not fixed here: 0.9 to the side and
  // 1.2 further along the depth.
  riku.StandAt(mio.Position() + Vector3{0.9f, 0, 1.2f}, 200);
  for (Visitor* person : {&mio, &riku}) person->Tap("LiveChatToggle/button");
  Say(riku, "It is warm in here.");
  Say(mio, "ほんとだ、いいにおい。池のまんなかにあるのは何の花だろう？");
  Say(riku, "Water lilies, I think.");
  tour.Show("comments");
  TurnByButton(riku);
  tour.Show("comments-turned", riku);
}

// Locals are destroyed in reverse order, also when a step throws: Riku's app closes and goes
// first, then Mio's. Each AtEnd therefore has to stay below the visitor it closes.
void MeetingOverTheNetwork(Tour& tour) {
  tour.ForgetApp();
  Visitor mio(tour.Servers(), tour.CityUrl());
  tour.CityClock().RunWith(mio.GetApp());
  const AtEnd closeMio([&] { mio.GetApp().Close(); });
  mio.SignIn(Mio);
  Visitor riku(tour.Servers(), tour.CityUrl());
  const AtEnd closeRiku([&] { riku.GetApp().Close(); });
  riku.SignIn(Riku);
  riku.StepWith(mio);
  // Pacing Mio is enough, since Riku's app steps with hers.
  KeepRealTime(mio);
  for (Visitor* person : {&mio, &riku}) person->GoTo(Plaza);
  mio.StandAt({0, 0, -2});
  riku.StandAt({0.9f, 0, 3}, 180);
  riku.WalkTo({0.9f, 0, 0.6f});
  mio.Until([&] { return Sees(mio, riku); }, "the other's steps", 5);
  for (Visitor* person : {&mio, &riku}) person->Tap("openChatButton");
  Say(riku, "きこえる？");
  mio.WaitForText("きこえる？");
  tour.Show("over-the-network", mio);
  // These two visitors are not among the tour's own, so what failed in their apps is gathered
  // here. The first failure found is thrown, Mio's before Riku's.
  for (const Visitor* person : {&mio, &riku}) {
    if (!person->Failures.empty()) throw DriveError(person->Failures.front());
  }
}

void Moderating(Tour& tour) {
  Visitor& master = tour.Arrive(Plaza, {.Name = "運営", .IsGameMaster = true});
  Visitor& riku = tour.Out().Arrive(Plaza, Riku);
  Visitor& mio = tour.Out().Arrive(Plaza, Mio);
  OpenSettings(master);
  OpenTool(master, "consoleButton");
  tour.Show("console");
  PressInRow<GMUserScrollItem>(master, "リク", "muteOnButton");
  tour.Show("console-asks");
  tour.Tap("okButton");
  PressInRow<GMUserScrollItem>(master, "リク", "kickButton");
  tour.Tap("okButton");
  riku.WaitFor("okButton");
  tour.Show("kicked", riku);
  // Three arrived and one was kicked, so the list has to come down to two.
  tour.WaitForText("参加者 (2)");
  tour.Tap("GMUserListDialog(Clone)/closeButton");

  OpenTool(master, "transferButton");
  // The dialog is filled when Mio's id is shown; her row can be chosen from then on.
  tour.WaitForText(mio.UserId);
  PressInRow<UserInfoScrollItemObject>(master, "ミオ", "toggle");
  tour.Show("transfer-whom");
  tour.Tap("confirmButton");
  tour.WaitFor("AreaInfoScrollItemObject(Clone)");
  tour.Show("transfer-where");
  tour.Type("TransferAreaSelectDialog(Clone)/textField", "102");
  tour.Tap("thisButton");
  tour.Tap("TransferSelectConfirmDialog(Clone)/confirmButton");
  mio.WaitForText("運営によりエリア移動しました");
  tour.Show("transferred", mio);

  SpeakEnglish(master);
  TurnByButton(master);
  OpenSettings(master);
  OpenTool(master, "consoleButton");
  tour.Show("console-turned");
}

}  // namespace Zorvan
