options=(--channel practice/channels/dovrel.json)
