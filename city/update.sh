#!/usr/bin/env bash
# Brings a city to the newest version, or leaves it as it is and says why. city/README.md tells how to
# start it, so that the newest one runs.
set -euo pipefail
cd "$(git rev-parse --show-toplevel)"

# The rows of a table that are the host's: those that differ from ours, and all that begin like them.
# Fails where a table laid over ours can't say the same, as when a row was taken away.
own_rows() {
  git show "HEAD:$1" | awk -F '|' '
    /^[ \t]*$/ { next }
    /^[ \t]*#/ { next }
    !hasColumns[FILENAME] {
      head[FILENAME] = head[FILENAME] $0 "\n"
      if ($0 !~ / = /) hasColumns[FILENAME] = 1
      next
    }
    { key = $1; gsub(/^[ \t]+|[ \t]+$/, "", key) }
    FILENAME == "-" { ours[$0] = key; next }
    { theirs[++count] = $0; keys[count] = key; has[$0]; hasKey[key]; if (!($0 in ours)) changed[key] }
    END {
      if (head["-"] != head[ARGV[2]]) exit 1
      for (row in ours) {
        if (row in has) continue
        if (!(ours[row] in hasKey)) exit 1
        changed[ours[row]]
      }
      printf "%s", head["-"]
      for (i = 1; i <= count; ++i) if (keys[i] in changed) print theirs[i]
    }' - "$1"
}

exec 9< "$(git rev-parse --git-dir)"
flock --nonblock 9 || { echo "Another update is under way." >&2; exit 1; }
if [ -n "$(git ls-files --unmerged)" ]; then
  git status --short
  echo "An earlier update has stopped halfway in the files with a U. Take the lines <<<<<<<, ======= and" \
    ">>>>>>> out of them, and what you don't want between them; then \"git add\" and \"git reset\" them," \
    "and begin again. Nothing was changed." >&2
  exit 1
fi

git fetch
# Who opens the city before the update is there finds its tables as they were.
before=$(git stash create)
tables=() owns=()
put_back() {
  [ ${#tables[@]} -eq 0 ] || git restore --source="$before" -- "${tables[@]}"
  rm -f "${owns[@]}"
}
trap put_back EXIT
# Not those of what people know: a question there may belong to the row above it.
for table in $(git diff --name-only HEAD -- ':(glob)city/content/*.txt' ':(glob)city/masterdata/*.txt'); do
  own=$(dirname "$table")/own/$(basename "$table")
  [ -e "$table" ] && [ ! -e "$own" ] || continue
  mkdir -p "$(dirname "$own")"
  owns+=("$own")
  if own_rows "$table" > "$own"; then
    tables+=("$table")
    git checkout --quiet HEAD -- "$table"
  else
    rm "$own"
  fi
done
if ! git merge-base --is-ancestor HEAD '@{upstream}'; then
  echo "The city stays as it is: there are commits of your own. \"git reset --soft \$(git merge-base HEAD" \
    "@{upstream})\" makes plain changes of them. Then begin again." >&2
  exit 1
fi
if ! git merge --quiet --ff-only '@{upstream}'; then
  echo "The city stays as it is: the update brings the files above, too. \"git diff\" shows your changes." \
    "Keep them elsewhere, take them back with \"git checkout HEAD -- FILE\", and begin again." >&2
  exit 1
fi
trap - EXIT
for table in "${tables[@]}"; do
  echo "Your rows of $table are in $(dirname "$table")/own now, where no update meets them."
done
if ! { scripts/setup && scripts/build fast zorvan_city_server zorvan && build/fast/zorvan_city_server --check; }; then
  echo "The city stays open as it was. Mend this and begin again before you restart it." >&2
  exit 1
fi
if systemctl is-active --quiet zorvan 2> /dev/null; then
  sudo systemctl restart zorvan
else
  echo "The new version is ready, and opens with the next start."
fi
