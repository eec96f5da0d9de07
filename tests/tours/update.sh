# An Android installation of build 57 is offered the builds 58 and 59, a megabyte each. Both also try to replace
# the launcher's own pages, which must have no effect.

installed() { cat "$ZIZOD_STORAGE/com.trelo.zizod/$1"; }

prepare() {
    sed -i 's/pc_versions/and_versions/' "$ZIZOD_CONFIG"
    mkdir -p "$ZIZOD_STORAGE/com.trelo.zizod" "$run/res/patched" "$run/res/ui"
    echo spoiled | tee "$run/res/ui/launcher.bin" >"$run/res/ui/launcher.xml"
    printf 1.0.57 >"$ZIZOD_STORAGE/com.trelo.zizod/resVersion.txt"
    for number in 58 59; do
        head -c 1000000 /dev/urandom >"$run/res/patched/$number"
        (cd "$run" && cmake -E tar cf "$PATCHES/patch.and$number.p1.all.all.zip" --format=zip \
            res/patched/$number res/ui)
    done
}

check() {
    [ "$(installed resVersion.txt)" = 1.0.059 ] &&
        installed res/patched/58 | cmp - "$run/res/patched/58" &&
        installed res/patched/59 | cmp - "$run/res/patched/59" &&
        ! compgen -G "$ZIZOD_STORAGE/com.trelo.zizod/*.zip"
}
