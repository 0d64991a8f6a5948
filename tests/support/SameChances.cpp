/*
 * Makes OpenSSL draw its random bytes from a seeded generator, one for each thread. A listener
 * that registers itself before main sets the generator of the test's thread, the driver's dice and
 * SQLite's chances back at the start of each test.
 */
#include "tests/support/SameChances.h"

#include <gtest/gtest.h>
#include <openssl/rand.h>
#include <sqlite3.h>

#include <atomic>
#include <random>

#include "engine/drive/DriverDice.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {
namespace {

std::atomic<std::uint32_t> threads = 0;
// Threads take the seeds 1, 2 and so on, so that no two draw the same bytes.
thread_local std::mt19937 chances(++threads);

int Draw(unsigned char* bytes, int count) {
  for (int i = 0; i < count; ++i) bytes[i] = static_cast<unsigned char>(chances() >> 24);
  return 1;
}

int IsReady() {
  return 1;
}

class SameChances : public testing::EmptyTestEventListener {
 public:
  SameChances() {
    // Static, because OpenSSL keeps the pointer.
    static const RAND_METHOD drawn{.bytes = Draw, .pseudorand = Draw, .status = IsReady};
    RAND_set_rand_method(&drawn);
  }
  void OnTestStart(const testing::TestInfo&) override {
    // It draws its secret once, in whichever test comes first.
    SecretHash()(0);
    chances.seed(0);
    DriverDice::StartAgain();
    // The database has chances of its own.
    sqlite3_test_control(SQLITE_TESTCTRL_PRNG_SEED, 1, nullptr);
  }
};

const bool isListening = [] {
  testing::UnitTest::GetInstance()->listeners().Append(new SameChances);
  return true;
}();

}  // namespace

void DrawOthers(std::uint32_t seed) {
  std::seed_seq others{seed};
  chances.seed(others);
}

}  // namespace Zorvan
