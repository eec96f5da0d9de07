options=(--account wanderer)
