#pragma once

#include <functional>
#include <set>
#include <sstream>

#include "tests/evening/MortalTown.h"
#include "tests/evening/random/Deeds.h"
#include "tests/evening/random/Troublemaker.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

// Plays a plan: people with whole apps meet, do as it says on lines as bad as it says, and then get
// half a minute of good ones. By then all must agree on what they see, and be free to do anything.
//   RandomEvening evening(EveningPlan::ByChance("plaza", seed, 70));
//   EXPECT_EQ(evening.Play(), std::vector<std::string>());
class RandomEvening {
 public:
  explicit RandomEvening(const EveningPlan& plan);
  ~RandomEvening();

  // What is wrong in the end.
  std::vector<std::string> Play();
  // What happened, with its times.
  std::string Diary() const { return _diary.str(); }

  // --- For the checks.
  Revellers& People() { return _people; }
  const Rendezvous& Place() const { return _rendezvous; }
  // The things that the plan has people use.
  const std::set<int>& UsedThings() const { return _usedThings; }
  void Complain(const std::string& what);
  void Note(const std::string& what);
  void Pass(double seconds);
  // All at the same time, or one of them; nobody longer than this.
  void LetAll(const std::function<Task<>(Reveller&)>& deed, double longest = 60);
  void Let(Reveller& who, const std::function<Task<>()>& deed, double longest = 30);

 private:
  // Half as many as a quick phone shows: each costs as much as there.
  static constexpr double FrameTime = 1.0 / 30;

  struct Fate {
    std::deque<Deed> ToDo;
    double CutUntil = -1, OffUntil = -1, AsleepUntil = -1;
  };

  double Now() { return _clock.GetApp().Time().RealTime(); }
  void Meet();
  void PlayDeeds();
  void GiveGoodLines();
  void MakePeace();
  void Gather();
  // A frame for all, and what is due in it.
  void Live();
  void LiveOn(Reveller& who, Fate& fate);
  // False when it has to wait for what that one is doing.
  bool Begin(const Deed& deed, Reveller& who, Fate& fate);
  void StopCity(bool isTidy, double seconds);
  void LetStrangerAct();

  const EveningPlan _plan;
  const DateTime _start;
  const TemporaryFolder _disk;
  AppDriver _clock;
  MortalTown _town;
  Rendezvous _rendezvous;
  Revellers _people;
  std::vector<Fate> _fates;
  std::set<int> _usedThings;
  double _cityBackAt = -1;
  // Somebody with a program of their own troubles the others until the good lines are over.
  bool _isStrangerAbout = false;
  std::optional<Troublemaker> _stranger;
  std::ostringstream _diary;
  std::vector<std::string> _complaints;
};

}  // namespace Zorvan
