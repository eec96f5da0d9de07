options=(--account veteran)
other_options=(--account challenger)
speed=1
