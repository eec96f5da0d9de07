options=(--account veteran)
other_options=(--account onlooker)
speed=2
