; Many wet threads hit the stones at once, and one of them sparks.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "drop"     0      0.25    -8   196    0.14   0.7
i "air"      0      0.35    -10  2600   0.005  0.2   700
i "crumple"  0      0.24    -12  3600   0.015  90
i "glass"    0      0.2     -18  1319   0.12   0.8
i "bubbles"  0.06   0.3     -18  700    0.05   30
