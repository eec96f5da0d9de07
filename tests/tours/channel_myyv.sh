options=(--channel practice/channels/myyv.json)
between() { options+=(--account newcomer); }
