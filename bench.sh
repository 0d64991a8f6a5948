#!/usr/bin/env bash
# Builds and runs the benchmarks; arguments go to them (--benchmark_filter=...). With --once in front
# each runs one time, which only tells that it still does.
set -euo pipefail
cd "$(dirname "$0")"
scripts/setup
scripts/build fast zorvan_bench
if [ "${1:-}" = --once ]; then
  shift
  export ZORVAN_BENCH_ONCE=1
  set -- --benchmark_min_time=0 "$@"
fi
exec build/fast/zorvan_bench "$@"
