#!/usr/bin/env bash
# Builds the app and starts it in a window; without a display it plays a tour and saves pictures.
set -euo pipefail
cd "$(dirname "$0")"
scripts/setup
scripts/build fast zorvan
exec build/fast/zorvan "$@"
