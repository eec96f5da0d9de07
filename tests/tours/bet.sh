options=(--account veteran)
speed=2
