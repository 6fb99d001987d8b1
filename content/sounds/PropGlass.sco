; A small bottle breaks.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "glass"    0      0.25    -9   2093   0.15  0.9
i "shards"   0.01   0.3     -11  3200   0.06  45    2400
