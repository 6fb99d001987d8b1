; A bolt is shot.
; family interface

;          start  length  dB   hertz  ring  hard  glide
i "air"    0      0.07    -18  2600   0.05  0.8   3500
i "metal"  0.065  0.15    -8   830    0.1   0.8
i "wood"   0.065  0.075   -9   350    0.05  0.6
