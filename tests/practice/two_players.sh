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
    exec bash -euc 'join_gateway "$1" "$2"
        "$1/console" --port "$(sed -n "s/.* on port //p" "$run/gateway.log")"' play "$build" "$state"
}
expect() {
    while read -r line; do [[ $line == $1 ]] && return; done
    echo "expected $1"
    exit 1
}

mkfifo "$scratch"/{ann,bob}.{in,out}
play <"$scratch/ann.in" >"$scratch/ann.out" &
first=$!
play <"$scratch/bob.in" >"$scratch/bob.out" &
exec 3>"$scratch/ann.in" 4<"$scratch/ann.out" 5>"$scratch/bob.in" 6<"$scratch/bob.out"
echo '/login/createPlayer2 ["ann", "ann", 11002]' >&3
echo '/login/createPlayer2 ["bob", "bob", 11002]' >&5
expect 'reply /login/createPlayer2*' <&4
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
