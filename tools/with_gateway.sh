# Sourced by ./play and tests/tours/run: a practice gateway on free ports, and a configuration that leads to it.

# start_gateway BUILD STATE [OPTION...]: the gateway keeps its accounts in the folder STATE, and ends with this shell.
# Sets $run (a temporary folder), $CONSOLE (a pipe to the gateway's console) and $ZIZOD_CONFIG.
start_gateway() {
    local build=$1 state=$2 site=
    run=$(mktemp -d)
    export CONSOLE=$run/console ZIZOD_CONFIG=$run/config.xml
    mkfifo "$CONSOLE"
    : >"$run/gateway.log"
    "$build/gateway" --port 0 --web-port 0 --state "${state:-$run/accounts}" "${@:3}" \
        0<>"$CONSOLE" >"$run/gateway.log" 2>&1 &
    gateway=$!
    trap '{ kill $gateway && wait $gateway; } 2>/dev/null || true; rm -rf "$run"' EXIT

    until site=$(sed -n 's/^web: //p' "$run/gateway.log") && [ -n "$site" ]; do
        if ! kill -0 $gateway 2>/dev/null; then
            cat "$run/gateway.log" >&2
            echo "The practice gateway didn't start." >&2
            exit 1
        fi
        sleep 0.05
    done
    sed "s|http://127.0.0.1:[0-9]*/|$site|" "$build/config.xml" >"$ZIZOD_CONFIG"
}
