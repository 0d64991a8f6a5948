#!/usr/bin/env bash
# Builds the city and opens it for others; "./serve.sh --help" tells how.
set -euo pipefail
cd "$(dirname "$0")"
scripts/setup
# The app plays the city's own performers.
scripts/build fast zorvan_city_server zorvan
exec build/fast/zorvan_city_server "$@"
