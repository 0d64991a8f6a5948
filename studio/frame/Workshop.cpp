/*
 * Brings the art folder up to date with the list of works. Run first goes through the works on one
 * thread, giving each a stamp from its code and the stamps of those it follows, and collects the
 * ones that are due. It then sorts these and lets parallel workers take them, make them or fetch
 * them from the cache, and hand them in to the ledger. One mutex guards what the workers share; a
 * failed work fails those after it but stops no others.
 */
#include "studio/frame/Workshop.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <optional>
#include <regex>
#include <set>

#include "engine/store/Hash.h"
#include "studio/frame/ArtCache.h"
#include "studio/frame/Ledger.h"
#include "studio/frame/Parallel.h"
#include "studio/frame/SourceTree.h"

namespace Zorvan::Studio {

namespace {

class Workshop {
 public:
  Workshop(const WorkshopPlan& plan, std::ostream& log)
      : _plan(plan), _log(log), _sources(plan.Sources), _cache(plan.Cache), _ledger(plan.Folder) {}

  bool Run() {
    for (const WorkOrder& order : _plan.Orders) {
      if (!_jobs.try_emplace(order.Name, &order).second) {
        throw std::runtime_error("two works are named " + order.Name);
      }
    }
    for (const std::string& name : _ledger.Works()) {
      if (_plan.Filter.empty() && !_jobs.contains(name)) _ledger.Strike(name);
    }
    // An empty filter matches every name. Works that a chosen one follows are considered too, even
    // if their own names don't match.
    const std::regex filter(_plan.Filter);
    for (auto& [name, job] : _jobs) {
      if (std::regex_search(name, filter)) Consider(job);
    }
    Arrange();
    // There is one call for each due work, and each call takes exactly one, whichever it is; the
    // index doesn't matter.
    ForEachInParallel(_due.size(), [this](std::size_t) { Attend(TakeNext()); });
    for (const std::string& failure : _failures) _log << "FAILED " << failure << "\n";
    return _failures.empty();
  }

 private:
  struct Job {
    const WorkOrder* Order;
    bool IsConsidered = false;
    bool IsDue = false;
    // False if the code, or that of an earlier work, changed after this program was built: what it
    // makes then may not match the stamp.
    bool IsVouchedFor = true;
    std::vector<Job*> Earlier = {};
    // The longest rows of works before and after it.
    int Before = 0, After = 0;
    std::string Stamp = {};
    std::optional<bool> Succeeded = {};
  };

  void Consider(Job& job) {
    // A stamp is set only when a work is done here, so one that is marked as considered but has no
    // stamp is still being worked on further up. If A follows B and B follows A, the second visit
    // to A throws.
    if (!job.Stamp.empty()) return;
    const std::string& name = job.Order->Name;
    if (std::exchange(job.IsConsidered, true)) throw std::runtime_error(name + " follows itself");
    const SourceTree::State code = _sources.StateOf(job.Order->SourceFile);
    std::string stamp = code.Hash;
    job.IsVouchedFor = code.ChangedAt <= _plan.BuiltAt;
    for (const std::string& earlierName : job.Order->After) {
      const auto earlier = _jobs.find(earlierName);
      if (earlier == _jobs.end())
        throw std::runtime_error(name + " follows no work: " + earlierName);
      Consider(earlier->second);
      // Taking in the earlier stamps makes a change travel down the whole row of works.
      stamp += earlier->second.Stamp;
      job.IsVouchedFor &= earlier->second.IsVouchedFor;
      job.Before = std::max(job.Before, earlier->second.Before + 1);
      job.Earlier.push_back(&earlier->second);
    }
    job.Stamp = Sha256Hex(stamp).substr(0, 32);
    job.IsDue = !_ledger.IsCurrent(name, job.Stamp);
    if (job.IsDue) {
      _due.push_back(&job);
    } else {
      // Nothing will run for it, so those that wait for it have to find it finished already.
      job.Succeeded = true;
    }
  }

  // First what most others wait for, then what comes after most: films take the longest, and none
  // should begin when all else is done.
  void Arrange() {
    // Later works have the larger Before, so each one's After is final before it is passed on. In
    // a row A, B, C the loop sees C, B, A and gives them 0, 1 and 2.
    std::ranges::sort(_due, std::greater(), &Job::Before);
    for (const Job* job : _due) {
      for (Job* earlier : job->Earlier) earlier->After = std::max(earlier->After, job->After + 1);
    }
    // Stable, so that works with equal After keep the order by Before.
    std::ranges::stable_sort(_due, std::greater(), &Job::After);
  }

  // The first that waits for nothing any more.
  Job& TakeNext() {
    std::unique_lock lock(_mutex);
    while (true) {
      const auto next = std::ranges::find_if(_due, [](const Job* job) {
        return std::ranges::all_of(
            job->Earlier, [](const Job* earlier) { return earlier->Succeeded.has_value(); });
      });
      if (next != _due.end()) {
        Job& job = **next;
        _due.erase(next);
        return job;
      }
      // Something else is still running whenever nothing is ready, as Consider has ruled out
      // circles. Attend wakes all that wait here, since one ending can free several works.
      _hasEnded.wait(lock);
    }
  }

  void Attend(Job& job) {
    std::string failure;
    try {
      // Reads without the lock: TakeNext has seen these results under it, and they don't change
      // again.
      for (const Job* earlier : job.Earlier) {
        if (!*earlier->Succeeded) throw std::runtime_error("needs " + earlier->Order->Name);
      }
      Make(job);
    } catch (const std::exception& thrown) {
      failure = job.Order->Name + ": " + thrown.what();
    }
    // The result is set on failure too, or the works after this one would wait for ever.
    const std::scoped_lock lock(_mutex);
    if (!failure.empty()) _failures.insert(failure);
    job.Succeeded = failure.empty();
    _hasEnded.notify_all();
  }

  void Make(const Job& job) {
    using namespace std::chrono;
    const std::string& name = job.Order->Name;
    // Valid even if this program is older than the code, because only vouched works are kept under
    // their stamp.
    if (const auto kept = _cache.Find(name, job.Stamp)) return HandIn(name, job.Stamp, *kept);
    const auto start = steady_clock::now();
    Work work(name, _plan.Folder);
    job.Order->Make(work);
    if (job.IsVouchedFor) _cache.Keep(name, job.Stamp, work.Files());
    // No real stamp, being 32 hex digits, equals "stale", so the work is due again next time,
    // though its files can be used now.
    HandIn(name, job.IsVouchedFor ? job.Stamp : "stale", work.Files());

    const std::scoped_lock lock(_mutex);
    _log << name << " " << duration_cast<milliseconds>(steady_clock::now() - start).count() << " ms"
         << std::endl;
  }

  void HandIn(const std::string& work, const std::string& stamp, const ArtCache::Files& files) {
    const std::scoped_lock lock(_mutex);
    // All paths are checked before the first is written, so a clash leaves the folder as it was.
    for (const auto& [path, bytes] : files) RequireUnclaimed(work, path);
    _ledger.Enter(work, stamp, files);
    _made.insert(work);
  }

  // A file may move from a work that has changed to another one.
  void RequireUnclaimed(const std::string& work, const std::string& path) const {
    const std::string owner = _ledger.OtherOwner(work, path);
    const auto job = _jobs.find(owner);
    // Without another owner the name is "", which no job is found for. A work that isn't part of
    // this run doesn't object either.
    if (job == _jobs.end() || !job->second.IsConsidered) return;
    // An owner that is still to be made may give the file up. If it doesn't, its own HandIn finds
    // this work among those made and throws there.
    if (!job->second.IsDue || _made.contains(owner)) {
      throw std::runtime_error(path + " is made by " + owner + " too");
    }
  }

  const WorkshopPlan& _plan;
  std::ostream& _log;
  SourceTree _sources;
  std::map<std::string, Job> _jobs;
  // Until somebody takes it up.
  std::vector<Job*> _due;

  const ArtCache _cache;

  std::mutex _mutex;
  std::condition_variable _hasEnded;
  Ledger _ledger;
  std::set<std::string> _made;
  // Sorted, so the report doesn't depend on which worker ended first.
  std::set<std::string> _failures;
};

}  // namespace

bool RunWorkshop(const WorkshopPlan& plan, std::ostream& log) {
  return Workshop(plan, log).Run();
}

}  // namespace Zorvan::Studio
