; The till: key, bell, drawer.
; family effect

;          start  length  dB   hertz  ring  hard  glide
i "wood"   0      0.06    -9   480    0.04  0.8
i "metal"  0.06   1.05    -9   2093   0.7   0.5
i "air"    0.08   0.14    -19  600    0.08  0.5   1100
i "wood"   0.22   0.12    -10  230    0.08  0.5
i "chain"  0.22   0.14    -18  3200   0.07  45
