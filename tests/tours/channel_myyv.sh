options=(--channel practice/channels/myyv.json)
