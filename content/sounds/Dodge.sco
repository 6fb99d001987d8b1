; Paper whipped through the air.
; family blow

;         start  length  dB   hertz  ring  hard  glide
i "air"   0      0.2     -8   700    0.06  0.5   3600
i "tick"  0.05   0.06    -19  3000   0.04  0.2
