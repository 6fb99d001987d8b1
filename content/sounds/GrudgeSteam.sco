; A boiler's lid lifts, and lets off steam.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "metal"  0      0.24    -11  311    0.16  0.7
i "air"    0.02   0.75    -9   4300   0.05  0.35  2900
i "air"    0.08   0.55    -19  1760   0.2   0.98  1960
i "chain"  0.05   0.4     -21  520    0.05  24
