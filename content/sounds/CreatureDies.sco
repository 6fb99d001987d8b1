; Paper is crumpled.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.12    -13  175    0.08   0.3   120
i "crumple"  0      0.27    -7   2900   0.028  120   1500
i "air"      0      0.25    -19  1600   0.02   0.1   700
