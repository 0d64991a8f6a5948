#!/usr/bin/env bash
# Builds and passes the tests, then plays the tour. "./test.sh PATTERN" runs matching tests only.
set -euo pipefail
cd "$(dirname "$0")"
scripts/setup
scripts/check-includes
scripts/build test zorvan_tests zorvan
if [ $# -gt 0 ]; then
  exec build/test/zorvan_tests --gtest_filter="$1"
fi
scripts/run-tests build/test/zorvan_tests
build/test/zorvan --tour --out out
