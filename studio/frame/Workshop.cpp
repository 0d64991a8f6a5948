#include "studio/frame/Workshop.h"

#include <chrono>
#include <future>
#include <mutex>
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
    const std::regex filter(_plan.Filter);
    for (auto& [name, job] : _jobs) {
      if (std::regex_search(name, filter)) Consider(job);
    }
    // Whatever a job waits for stands before it, so it has been taken up by then.
    std::ranges::sort(_due, {}, &Job::Depth);
    ForEachInParallel(_due.size(), [&](std::size_t index) { Attend(*_due[index]); });
    for (const std::string& failure : _failures) _log << "FAILED " << failure << "\n";
    return _failures.empty();
  }

 private:
  struct Job {
    const WorkOrder* Order;
    bool IsConsidered = false;
    bool IsDue = false;
    bool IsVouchedFor = true;
    int Depth = 0;
    std::string Stamp = {};
    std::promise<bool> Outcome = {};
    std::shared_future<bool> Succeeded = Outcome.get_future();
  };

  void Consider(Job& job) {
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
      stamp += earlier->second.Stamp;
      job.IsVouchedFor &= earlier->second.IsVouchedFor;
      job.Depth = std::max(job.Depth, earlier->second.Depth + 1);
    }
    job.Stamp = Sha256Hex(stamp).substr(0, 32);
    job.IsDue = !_ledger.IsCurrent(name, job.Stamp);
    if (job.IsDue) {
      _due.push_back(&job);
    } else {
      job.Outcome.set_value(true);
    }
  }

  void Attend(Job& job) {
    try {
      for (const std::string& earlier : job.Order->After) {
        if (!_jobs.at(earlier).Succeeded.get()) throw std::runtime_error("needs " + earlier);
      }
      Make(job);
      job.Outcome.set_value(true);
    } catch (const std::exception& failure) {
      const std::scoped_lock lock(_mutex);
      _failures.insert(job.Order->Name + ": " + failure.what());
      job.Outcome.set_value(false);
    }
  }

  void Make(const Job& job) {
    using namespace std::chrono;
    const std::string& name = job.Order->Name;
    if (const auto kept = _cache.Find(name, job.Stamp)) return HandIn(name, job.Stamp, *kept);
    const auto start = steady_clock::now();
    Work work(name, _plan.Folder);
    job.Order->Make(work);
    if (job.IsVouchedFor) _cache.Keep(name, job.Stamp, work.Files());
    HandIn(name, job.IsVouchedFor ? job.Stamp : "stale", work.Files());

    const std::scoped_lock lock(_mutex);
    _log << name << " " << duration_cast<milliseconds>(steady_clock::now() - start).count() << " ms"
         << std::endl;
  }

  void HandIn(const std::string& work, const std::string& stamp, const ArtCache::Files& files) {
    const std::scoped_lock lock(_mutex);
    for (const auto& [path, bytes] : files) RequireUnclaimed(work, path);
    _ledger.Enter(work, stamp, files);
    _made.insert(work);
  }

  // A file may move from a work that has changed to another one.
  void RequireUnclaimed(const std::string& work, const std::string& path) const {
    const std::string owner = _ledger.OtherOwner(work, path);
    const auto job = _jobs.find(owner);
    if (job == _jobs.end() || !job->second.IsConsidered) return;
    if (!job->second.IsDue || _made.contains(owner)) {
      throw std::runtime_error(path + " is made by " + owner + " too");
    }
  }

  const WorkshopPlan& _plan;
  std::ostream& _log;
  SourceTree _sources;
  std::map<std::string, Job> _jobs;
  std::vector<Job*> _due;

  const ArtCache _cache;

  std::mutex _mutex;
  Ledger _ledger;
  std::set<std::string> _made;
  std::set<std::string> _failures;
};

}  // namespace

bool RunWorkshop(const WorkshopPlan& plan, std::ostream& log) {
  return Workshop(plan, log).Run();
}

}  // namespace Zorvan::Studio
