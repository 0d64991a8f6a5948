#!/usr/bin/env bash
# Opens the city of the service anew, and shows what it says, also why it stays closed.
set -euo pipefail

property() { systemctl show --property "$1" --value zorvan; }
# The words of this opening, not those of earlier ones.
words() { journalctl --quiet --no-pager --output cat _SYSTEMD_INVOCATION_ID="$opening" || true; }
# Nobody may be there to type a password. Who runs the city may end it, and systemd opens it again. Without
# a number "kill 0" would end this very script and all around it.
end_city() {
  local city
  city=$(property MainPID)
  { [ "${city:-0}" -gt 0 ] && kill "$city" && timeout 90 tail --pid="$city" -f /dev/null; } 2> /dev/null
}

before=$(property InvocationID)
# One that didn't open is tried again every few seconds.
[ "$(property SubState)" = auto-restart ] || end_city || sudo systemctl restart zorvan

echo "The city opens ..."
is_open=
for _ in {1..120}; do
  sleep 1
  opening=$(property InvocationID)
  [ "$opening" != "$before" ] || continue
  if words | grep --quiet '^The city is open'; then
    is_open=1
    break
  fi
  case $(property SubState) in auto-restart | failed | dead) break ;; esac
done
# Its last words may still be on their way.
sleep 1
words
[ "$is_open" ] && exit
echo "It hasn't said that it is open. \"sudo journalctl -eu zorvan\" shows more." >&2
exit 1
