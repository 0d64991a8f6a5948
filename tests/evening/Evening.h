#pragma once

#include <gtest/gtest.h>

#include <deque>
#include <functional>
#include <string>

#include "tests/evening/MortalTown.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/Visitor.h"

namespace Zorvan {

// People who spend an evening in a city that lies on a disk, as it is for those who really come:
// they sign in at the title, own what newcomers own and see all that greets them.
class Evening : public testing::Test {
 protected:
  // Late in the afternoon, in an April that begins on a Wednesday.
  explicit Evening(int day = 1);
  void TearDown() override;

  // At home, after a first start of the app.
  Visitor& Come(const std::string& name);
  Visitor& ComeAsGuest(const std::string& name);
  // The other phone of somebody who has come.
  Visitor& TakeOtherPhone(const std::string& name);
  // On a weekend a newcomer begins there.
  Visitor& ComeToTheExpo(const std::string& name);

  DateTime Now() const;
  // Time in which nobody touches their phone, in long frames: stepping it takes a fraction of the
  // work, most of which is sound.
  void Pass(double seconds, double longestFrame = 1);
  void PassUntil(const std::function<bool()>& condition, const std::string& what, double seconds);

  // The city's process dies, and is back after so many seconds.
  void RestartCity(double secondsDown);
  // Answers whatever an app asks after trouble until its user is among the others again.
  void GetBack(Visitor& visitor);

  void ExpectAllToMeet();
  // What the app shows of somebody's belongings is what the city has, and its books are balanced.
  void ExpectBooksInOrder(Visitor& visitor);
  void ExpectAllBooksInOrder();
  std::int64_t Balance(const Visitor& visitor);
  std::int64_t Owned(const Visitor& visitor, std::int32_t masterItemId);
  // The answer of the city's database to a question about this character.
  std::int64_t Number(const std::string& query, const std::string& characterId);

 private:
  Visitor& OpenApp();
  void SaveWhatTheySee();

  const TemporaryFolder _disk;
  DateTime _start;

 protected:
  std::deque<Visitor> People;
  MortalTown Town;
};

}  // namespace Zorvan
