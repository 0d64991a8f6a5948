#!/usr/bin/env bash
# Brings a city to the newest version, or leaves it as it is and says why. city/README.md tells how to
# start it, so that the newest one runs.
set -euo pipefail
cd "$(git rev-parse --show-toplevel)"

# The lines of a table that are the host's: rows that differ from ours, all that begin like them, and
# remarks. Fails where a table laid over ours can't say the same, as when a row or a cell was emptied.
own_rows() {
  git show "HEAD:$1" | awk -F '|' '
    function trim(text) { gsub(/^[ \t]+|[ \t]+$/, "", text); return text }
    function split_cells(line, cells) { gsub(/\\\|/, "\001", line); return split(line, cells, "|") }
    /^[ \t]*$/ { next }
    /^[ \t]*#/ {
      if (FILENAME == "-") remarks[$0]
      else if (!($0 in remarks)) { theirs[++count] = $0; isRemark[count] }
      next
    }
    !hasColumns[FILENAME] {
      head[FILENAME] = head[FILENAME] $0 "\n"
      if ($0 ~ / [<>]= /) next
      shown[FILENAME] = shown[FILENAME] $0 "\n"
      if ($0 ~ / = /) { isShared[trim(substr($0, 1, index($0, " = ")))]; next }
      hasColumns[FILENAME] = 1
      split_cells($0, columns)
      next
    }
    { key = trim($1) }
    FILENAME == "-" {
      ours[$0] = key
      size = split_cells($0, cells)
      for (i = 1; i <= size; ++i) {
        cell = trim(cells[i])
        if (!((key, i) in said)) said[key, i] = cell
        if (said[key, i] != cell) said[key, i] = ""
      }
      next
    }
    { theirs[++count] = $0; keys[count] = key; has[$0]; hasKey[key]; if (!($0 in ours)) changed[key] }
    END {
      if (head["-"] != head[ARGV[2]]) exit 1
      for (row in ours) {
        if (row in has) continue
        if (!(ours[row] in hasKey)) exit 1
        changed[ours[row]]
      }
      printf "%s", shown["-"]
      for (i = 1; i <= count; ++i) {
        if (!(i in isRemark) && !(keys[i] in changed)) continue
        print theirs[i]
        size = i in isRemark ? 0 : split_cells(theirs[i], cells)
        for (j = 1; j <= size; ++j) {
          if (trim(cells[j]) == "" && said[keys[i], j] != "" && !(trim(columns[j]) in isShared)) exit 1
        }
      }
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
# "git stash create" fails until git has seen that some files were only touched, as in a copied folder.
git update-index -q --refresh || true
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
  [ -e "$table" ] || continue
  if [ -e "$own" ]; then
    echo "Your rows of $table stay there, for $own exists. Add them to that by hand."
    continue
  fi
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
  echo "The city stays as it is: there are commits of your own. \"git reset \$(git merge-base HEAD" \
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
if ! { scripts/setup && scripts/build fast zorvan_city_server zorvan; }; then
  echo "The city stays open as it was, but has the new tables already. Mend this and begin again before you" \
    "restart it." >&2
  exit 1
fi
if ! build/fast/zorvan_city_server --check; then
  echo "The new version is ready, and the city stays open as it was. Mend this and begin again: with the next" \
    "restart it leaves out the rows that it can't read." >&2
  exit 1
fi
case $(systemctl is-active zorvan 2> /dev/null) in
  active | activating) city/restart.sh ;;
  *) echo "The new version is ready, and opens with the next start." ;;
esac
