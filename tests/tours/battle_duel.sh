options=(--account veteran)
other_options=(--account challenger)
speed=2

# Both clients have written down what they showed between the turns. One that is late may see two turns in one go, so a
# line may be missing on either side, but none may differ.
check() {
    local log=$ZIZOD_PICTURES/log.txt
    [ "$(grep -c '^battle: ' "$log")" -gt 4 ] && [ "$(grep -c '^other: battle: ' "$log")" -gt 4 ] || return 1
    local differing
    differing=$(diff <(sed -n 's/^battle: //p' "$log") <(sed -n 's/^other: battle: //p' "$log") | grep '^[0-9,]*c')
    [ -z "$differing" ]
}
