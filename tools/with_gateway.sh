# Sourced by ./play and tests/tours/run: a practice gateway on free ports, and a configuration that leads to it.
# Both ways to get one set $run (a folder with its gateway.log), $port, $CONSOLE (a pipe to its console) and
# $ZIZOD_CONFIG.

# start_gateway BUILD STATE [OPTION...]: one for a tour, which ends with this shell. Unless the options say otherwise
# its seed and its date are always the same. It keeps its accounts in the folder STATE, by default a temporary one.
start_gateway() {
    run=$(mktemp -d)
    gateway= gateway_command=("$1/gateway" --port 0 --web-port 0 --ports "$run/ports" --state "${2:-$run/accounts}"
        --seed 1 --date "$(date -d '2026-06-10 10:00' +%s)" "${@:3}")
    trap 'end_gateway; rm -rf "$run"' EXIT
    run_gateway
}

# restart_gateway [OPTION...]: ends it and starts it anew on the same accounts, unless it has met an error.
restart_gateway() {
    end_gateway
    gateway_was_content && run_gateway "$@"
}

run_gateway() {
    prepare_run
    "${gateway_command[@]}" "$@" 0<>"$run/console" >>"$run/gateway.log" 2>&1 &
    gateway=$!
    await_gateway "$run/gateway.log"
    lead_to_gateway "$(dirname "${gateway_command[0]}")"
}

end_gateway() { { kill $gateway && wait $gateway; } 2>/dev/null || true; }

# Fails, and tells why, if that gateway has met a request without an answer, a fault or a senseless command.
gateway_was_content() { ! grep '^error: ' "$run/gateway.log"; }

# join_gateway BUILD STATE [OPTION...]: the one that keeps its accounts in the folder STATE. It is started unless it
# runs already, and ends when the last who has joined it has ended. What it has to say appears on this terminal.
join_gateway() {
    local build=$1 state=$2 turn playing
    run=$state/run
    if ! { mkdir -p "$run" && touch "$state/lock" "$run/turn" "$run/playing"; } 2>/dev/null; then
        echo "Can't write to the folder $state" >&2
        exit 1
    fi
    exec {turn}<"$run/turn" {playing}<"$run/playing"
    flock $turn
    flock --shared $playing
    if flock --nonblock "$state/lock" true || [ ! -p "$run/console" ]; then
        prepare_run
        gateway=$(setsid --fork bash -c "$(declare -f keep_gateway); keep_gateway \"\$@\"" gateway "$run" \
            "$build/gateway" --port 0 --web-port 0 --ports "$run/ports" --state "$state" "${@:3}" {turn}<&- {playing}<&-)
        await_gateway "$run/messages"
    fi
    lead_to_gateway "$build"
    exec {turn}<&-
    tail -n +2 -f --pid=$$ "$run/messages" >&2 {playing}<&- &
}

# keep_gateway RUN COMMAND...: prints the gateway's process id, and ends it once nobody holds the file "playing".
keep_gateway() {
    "${@:2}" 0<>"$1/console" >>"$1/gateway.log" 2>>"$1/messages" &
    echo $!
    exec <&- >/dev/null 2>&1 9<"$1/playing"
    flock 9
    kill %1
    wait
    rm -f "$1/console"
}

prepare_run() {
    rm -f "$run/console" "$run/ports" "$run/messages" "$run"/*.log
    mkfifo "$run/console"
    touch "$run/gateway.log"
    # With its first line it gets a block, where the gateway can still say that the disk is full.
    echo >"$run/messages"
}

# await_gateway FILE: shows the file if the gateway ends before it listens.
await_gateway() {
    until [ -f "$run/ports" ]; do
        if ! kill -0 "$gateway" 2>/dev/null; then
            cat "$1" >&2
            echo "The practice gateway didn't start." >&2
            exit 1
        fi
        sleep 0.05
    done
}

lead_to_gateway() {
    local web_port
    read -r port web_port <"$run/ports"
    export CONSOLE=$run/console ZIZOD_CONFIG=$run/config.xml
    sed "s|http://127.0.0.1:[0-9]*/|http://127.0.0.1:$web_port/|" "$1/config.xml" >"$run/config.new"
    mv "$run/config.new" "$ZIZOD_CONFIG"
}
