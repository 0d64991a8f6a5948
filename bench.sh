#!/usr/bin/env bash
# Builds and runs the benchmarks; arguments go to them (--benchmark_filter=...).
set -euo pipefail
cd "$(dirname "$0")"
scripts/setup
scripts/build fast zorvan_bench
exec build/fast/zorvan_bench "$@"
