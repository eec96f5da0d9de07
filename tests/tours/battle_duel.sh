options=(--account veteran)
other_options=(--account challenger)
speed=2

# Both clients have written down what they showed between the turns.
check() {
    local log=$ZIZOD_PICTURES/log.txt
    [ "$(grep -c '^battle: ' "$log")" -gt 4 ] &&
        diff <(sed -n 's/^battle: //p' "$log") <(sed -n 's/^other: battle: //p' "$log")
}
