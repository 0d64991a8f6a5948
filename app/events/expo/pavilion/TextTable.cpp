#include "app/events/expo/pavilion/TextTable.h"

#include <cmath>

#include "app/user/UserSettings.h"

namespace Zorvan {

namespace {

std::string InLanguage(const std::string& japanese, const std::string& english) {
  return UserSettings::Current().IsJa() ? japanese : english;
}

}  // namespace

std::string TextTable::Stage1Introduction1() {
  return InLanguage(
      "有浜駅にようこそ！僕はRovintaのAI！\nこれから作業員さんが線路を歩いて点検します。\nキミにも"
      "点検を手伝ってもらうよ。",
      "Welcome to Duvorav Station! I am Rovinta's AI!\nFrom now, the workers will walk along the "
      "tracks to conduct inspections.\nI will have you help with the inspections too.");
}

std::string TextTable::Stage1Introduction2() {
  return InLanguage(
      "＜ゲームのコツ＞\n- ホームを歩いて、点検ポイントを探そう。\n- "
      "見つけたらタップして確認しよう。\n-作業員さんが通る場所の安全も忘れずに！",
      "＜Tips for the game＞\n- Walk around the platform to find inspection points.\n- If you find "
      "one, tap it to confirm.\n- Don’t forget to ensure the safety of the area where the workers "
      "will pass!");
}

std::string TextTable::Stage1Introduction3() {
  return InLanguage("失敗するとスタミナが減って、スタミナがゼロになると操作できなくなるよ！",
                    "If you fail, your stamina will drop, and when it hits zero you won’t be able "
                    "to do anything!");
}

std::string TextTable::Stage1ToToolbox() {
  return InLanguage(
      "まずは、赤い「道具箱」を手に入れよう。手に取ったら、ホームの奥にいる作業員さんに渡しに行こう"
      "！",
      "First, let’s get the red toolbox. Once you have the toolbox, go and give it to the worker "
      "at the back of the platform!");
}

std::string TextTable::Stage1GameStart() {
  return InLanguage(
      "まずは作業員さんに点検が必要な箇所をタップして教えてあげよう\n作業員さんの安全確認も忘れずに"
      "！",
      "Tap to notify the areas that need inspection. Don’t forget to check the safety of the "
      "workers too!");
}

std::string TextTable::Exhausted() {
  return InLanguage("スタミナ切れだよ、回復するまで少し待ってね！",
                    "Running out of stamina, wait a second for recovery!");
}

std::string TextTable::GameFailed() {
  return InLanguage("おしい！もう一度挑戦しよう", "That was close! Let's try again!!");
}

std::string TextTable::KnowledgeIntroduction() {
  return InLanguage("ナレッジ登録をタップして、みんなのためにナレッジを記録しよう。",
                    "Tap to register the knowledge and record it for everyone.");
}

std::string TextTable::GameFinished() {
  return InLanguage(
      "これで一段落。点検を続けても、街に戻っても大丈夫だよ！",
      "This concludes this part. You can continue the inspections or return to the city!");
}

std::string TextTable::Stage2Introduction1() {
  return InLanguage(
      "おかえり！\nどうやら、作業員さんにも認められたみたいだね！\n今回は、線路に亀が挟まってしまっ"
      "ているので助けるのを手伝ってほしい。",
      "Welcome back!\nIt seems that you have been recognized by the workers too!\nThis time, I "
      "found a turtle stuck between railway tracks. Would you help me to rescue it?");
}

std::string TextTable::Stage2ToToolbox() {
  return InLanguage("赤い「道具箱」を手に取って、線路脇にいる作業員さんに渡しに行こう！",
                    "Let’s take the red toolbox and go give it to the worker  besides the tracks!");
}

std::string TextTable::Stage2Introduction2() {
  return InLanguage(
      "＜ゲームのコツ＞\n- 作業員と一緒に亀を見つけよう。\n- "
      "見つけたらタップしてレバーを動かし救出しよう。",
      "Tips for the game:\n- Let’s find the turtle together with the workers.\n- If you find one, "
      "tap the point-switch to rescue it.");
}

std::string TextTable::Stage2Introduction3() {
  return InLanguage("亀が外れるまで連続でタップしてね！",
                    "Keep tapping until the turtle gets free from the railway tracks!");
}

std::string TextTable::Correct() {
  return InLanguage("正解", "Correct");
}

std::string TextTable::Incorrect() {
  return InLanguage("不正解", "Incorrect");
}

std::string TextTable::TimerText(float seconds) {
  const std::string whole = std::to_string(std::lround(seconds));
  return InLanguage("残り" + whole + "秒", "Time left " + whole + "sec");
}

std::string TextTable::Stage1GameCleared(int score) {
  const std::string count = std::to_string(score);
  return InLanguage("おつかれさま！" + count + "個も点検箇所を見つけてくれたんだね！",
                    "Good job! You found " + count + " inspection points, didn't you?");
}

}  // namespace Zorvan
