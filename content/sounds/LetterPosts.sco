; A long breath of paper, then the stamp and the counter's bell.
; family special
;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.8     -9   900    0.65   0.5   2600
i "crumple"  0      0.1     -15  2600   0.03   60
i "wood"     0.8    0.16    -8   220    0.1    0.8
i "glass"    0.82   0.7     -12  1319   0.5    0.6
i "air"      0.82   0.35    -13  2600   0.02   0.3   1200
