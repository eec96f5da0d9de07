# Client and gateway are both new at the second start, an hour later.
between() { restart_gateway --date $((ZIZOD_DATE += 3600)); }
