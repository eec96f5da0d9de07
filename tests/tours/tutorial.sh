tutorial=
# Nothing in it waits for the gateway's clock.
speed=30
