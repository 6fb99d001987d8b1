; The wick catches, and the lamp's glass rings.
; family pickup

;          start  length  dB   hertz  ring  hard  glide
i "air"    0      0.14    -17  900    0.08  0.4   2600
i "glass"  0.07   0.375   -11  1319   0.25  0.3
i "glass"  0.15   0.75    -9   1976   0.5   0.3
