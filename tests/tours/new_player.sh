# On the real clock, as a player has it: pictures and sounds are then unpacked by other threads.
speed=
