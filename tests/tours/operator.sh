prepare() { sed -i 's/dev="false"/dev="true"/' "$ZIZOD_CONFIG"; }
