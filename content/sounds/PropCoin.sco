; A coin rings off a head.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "metal"    0      0.3     -10  2349   0.2   0.9
i "tick"     0      0.04    -14  3000   0.02  0.8
