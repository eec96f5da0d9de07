tutorial=
