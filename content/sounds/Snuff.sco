; One breath puts a candle out.
; family pickup

;            start  length  dB   hertz          ring   hard  glide
i "air"      0      0.24    -8   1300           0.03   0.2   520
i "air"      0      0.1     -15  320            0.015  0.4
