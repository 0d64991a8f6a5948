#!/usr/bin/env bash
# copy.sh FOLDER [CITY]: copies a city's files into a new folder, all of one moment, also while the city
# is open. CITY is what serve.sh got as --data.
set -euo pipefail
umask 077
[ $# -gt 0 ] || { sed -n '2,3s/^# //p' "$0"; exit 2; }
city=${2:-${XDG_DATA_HOME:-$HOME/.local/share}/zorvan/open-city}
[ -d "$city" ] && city=$city/city.db
[ -f "$city" ] || { echo "There is no $city" >&2; exit 1; }
name=$(basename "$city")
recordings=${name%.*}.recordings.db
mkdir -p "$(dirname "$1")"
mkdir "$1"
copy=$(realpath "$1")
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
echo "The copy is in $copy"
