options=(--channel practice/channels/varnelo.json)
