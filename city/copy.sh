#!/usr/bin/env bash
# copy.sh [--replace] FOLDER [CITY]: copies a city's files into a new folder, all of one moment, also while
# the city is open. With --replace an earlier copy there goes as soon as the new one is whole. CITY is what
# serve.sh got as --data.
set -euo pipefail
umask 077
replaces=
[ "${1:-}" != --replace ] || { replaces=1; shift; }
[ $# -gt 0 ] || { sed -n '2,4s/^# //p' "$0"; exit 2; }
folder=${1%/}
city=${2:-${XDG_DATA_HOME:-$HOME/.local/share}/zorvan/open-city}
[ -d "$city" ] && city=$city/city.db
[ -f "$city" ] || { echo "There is no $city" >&2; exit 1; }
name=$(basename "$city")
recordings=${name%.*}.recordings.db
if [ -e "$folder" ] && ! { [ "$replaces" ] && [ -f "$folder/$name" ]; }; then
  echo "$folder exists already" >&2
  exit 1
fi
# What a broken-off copy has left goes first.
rm -rf "$folder.part"
mkdir -p "$folder.part"
copy=$(realpath "$folder.part")
# On a full disk the city needs the room.
trap 'rm -rf "$copy"' EXIT
whole=${copy%.part}
cd "$(dirname "$city")"

# Nobody writes while the second connection begins to read both files; then it copies what it sees.
sqlite3 -bail "$name" > /dev/null <<END
.timeout 20000
ATTACH '$recordings' AS recordings;
BEGIN IMMEDIATE;
.connection 1
.open "$name"
ATTACH '$recordings' AS recordings;
BEGIN;
SELECT count(*) FROM main.sqlite_master, recordings.sqlite_master;
.connection 0
COMMIT;
.connection 1
.backup main "$copy/$name"
.backup recordings "$copy/$recordings"
END
# The city then sees when it stands beside the log of another.
for file in "$name" "$recordings"; do
  sqlite3 -bail "$copy/$file" "PRAGMA journal_mode = DELETE" > /dev/null
done
# Whenever this is ended, one of them is whole.
rm -rf "$whole.old"
[ ! -e "$whole" ] || mv "$whole" "$whole.old"
mv "$copy" "$whole"
rm -rf "$whole.old"
echo "The copy is in $whole"
