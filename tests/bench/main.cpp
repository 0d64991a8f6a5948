/*
 * Runs the benchmarks that the command line asks for and turns an error in any of them into exit
 * code 1, so that a script notices it.
 */
#include <benchmark/benchmark.h>
#include <unistd.h>

namespace {

class Reporter : public benchmark::ConsoleReporter {
 public:
  Reporter() : ConsoleReporter(isatty(STDOUT_FILENO) ? OO_Color : OO_None) {}
  void ReportRuns(const std::vector<Run>& runs) override {
    ConsoleReporter::ReportRuns(runs);
    // Runs arrive in several calls, so an error once seen has to stay.
    for (const Run& run : runs) HasError |= run.error_occurred;
  }

  bool HasError = false;
};

}  // namespace

int main(int count, char** arguments) {
  benchmark::Initialize(&count, arguments);
  if (benchmark::ReportUnrecognizedArguments(count, arguments)) return 1;
  Reporter reporter;
  benchmark::RunSpecifiedBenchmarks(&reporter);
  benchmark::Shutdown();
  return reporter.HasError ? 1 : 0;
}
