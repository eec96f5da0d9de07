# Sourced by ./play and ./bench: how the program gets its memory from the system.
#   arena_max  The threads that unpack pictures would each leave holes in an arena of their own.
#   hugetlb    Large pages, where the system allows them: those of a software driver's textures are sooner cleared.
export GLIBC_TUNABLES=glibc.malloc.arena_max=1:glibc.malloc.hugetlb=1
