; A rising whistle.
; family pickup

;            start  length  dB   hertz          ring   hard  glide
i "air"      0      0.48    -9   900            0.1    0.97  2400
i "air"      0      0.2     -18  2500           0.01   0.1   4200
