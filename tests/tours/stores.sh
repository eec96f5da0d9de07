# Noon, when the discount store opens.
ZIZOD_DATE=$((ZIZOD_DATE + 2 * 3600))
