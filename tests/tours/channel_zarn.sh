options=(--channel practice/channels/zarn.json)
