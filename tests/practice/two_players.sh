#!/usr/bin/env bash
# Two ./play on one folder share a gateway, which outlives the first of them: two_players.sh BUILD_FOLDER
set -euo pipefail
source "$(dirname "$0")/../../tools/with_gateway.sh"
build=$1 scratch=$(mktemp -d)
state=$scratch/practice
trap 'rm -rf "$scratch"' EXIT
export -f $(compgen -A function)

# Joins, and stays until its own standard input ends.
play() {
    exec bash -euc 'join_gateway "$1" "$2"; "$1/console" --port "$port"' play "$build" "$state"
}
expect() {
    while read -r line; do [[ $line == $1 ]] && return; done
    echo "expected $1"
    exit 1
}

mkfifo "$scratch"/{ann,bob}.{in,out}
play <"$scratch/ann.in" >"$scratch/ann.out" &
first=$!
exec 3>"$scratch/ann.in" 4<"$scratch/ann.out"
echo '/login/createPlayer2 ["ann", "anna", 11002]' >&3
expect 'reply /login/createPlayer2*' <&4

# Whatever a client asks for keeps no other out, and does nothing to his terminal.
echo $'/no/such\e[31m' >&3
expect 'error /no/such*' <&4
grep -q /no/such "$state/run/messages"
grep $'\e' "$state"/run/{gateway.log,messages} && exit 1
echo 'web: nowhere' >>"$state/run/gateway.log"

play <"$scratch/bob.in" >"$scratch/bob.out" 3>&- 4<&- &
exec 5>"$scratch/bob.in" 6<"$scratch/bob.out"
echo '/login/createPlayer2 ["bob", "bobby", 11002]' >&5
expect 'reply /login/createPlayer2*' <&6

exec 3>&-
wait $first
echo /player/backpack >&5
expect 'reply /player/backpack*' <&6
exec 5>&-
wait

flock "$state/lock" true # Waits for the gateway's end.
[ "$(ls "$state"/*.account | wc -l)" = 2 ]

state=/proc/nowhere
expect "Can't write to the folder /proc/nowhere" < <(play 2>&1)
