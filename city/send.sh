#!/usr/bin/env bash
# send.sh SERVER: builds the city, and copies what it needs into the same folder of a server that can't build.
# SERVER is what you type behind ssh.
set -euo pipefail
[ $# -gt 0 ] || { sed -n '2,3s/^# //p' "$0"; exit 2; }
cd "$(dirname "$0")/.."
scripts/setup
scripts/build fast zorvan_city_server zorvan

# What the server does with them.
take=$(cat <<'END'
set -e
cd "$folder"
mkdir -p build
rm -rf build/new.*
free=$(df -m --output=avail . | tail -n 1)
if [ "$free" -le "$needed" ]; then
  echo "The copy needs $needed MB of the disk there, and $free MB are free. The city stays as it is." >&2
  exit 1
fi
new=$(mktemp -d build/new.XXXXXX)
trap 'rm -rf "$new"' EXIT
if ! tar x --ignore-zeros -C "$new" || [ ! -e "$new/$last" ]; then
  echo "Not all has come. The city stays as it is." >&2
  exit 1
fi

# Each file takes its place at once. Who is fetching the one before gets all of that.
rm -f build/former.*
cp -rlf "$new/." .
# Those that this copy hasn't brought are of earlier ones. Some apps know only these for a while.
former=$(mktemp build/former.XXXXXX)
find scripts assets build/bundles build/art/.host -type f -links 1 > "$former"
(
  sleep 3600
  # A later copy has made a list of its own.
  [ ! -e "$former" ] || xargs -d '\n' rm -f "$former" < "$former"
) < /dev/null > /dev/null 2>&1 &
END
)

last=build/fast/zorvan_city_server
parts=(scripts assets city build/bundles build/art/.host build/fast/zorvan)
needed=$(du -cm --exclude=own "${parts[@]}" "$last" | tail -n 1 | cut -f 1)
# tar ends with 1 when a file has changed meanwhile. It has come all the same, unless there is less of
# it than before.
pack() {
  local said code=0
  { said=$(LC_ALL=C tar c --exclude=own "$@" 2>&1 >&3) || code=$?; } 3>&1
  [ -z "$said" ] || echo "$said" >&2
  [ $code -eq 0 ] || { [ $code -eq 1 ] && ! grep -qE 'shrank|removed' <<< "$said"; }
}
# The last one goes by itself: without it the server takes nothing, so it must not follow a failure.
{ pack "${parts[@]}" && pack "$last"; } | ssh "$@" "folder='$PWD' last=$last needed=$needed; $take"
