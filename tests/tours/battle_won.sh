options=(--account veteran)
