; A cork out of a great bottle, and a bucket that turns over and over through the air.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "drop"     0      0.2     -7   220    0.12   1
i "wood"     0      0.08    -12  440    0.04   0.6
i "air"      0.03   0.26    -10  1100   0.13   0.7   1500
i "air"      0.29   0.26    -12  1100   0.13   0.7   1450
i "air"      0.55   0.26    -15  1050   0.13   0.7   1400
i "air"      0.81   0.26    -19  1000   0.13   0.7   1350
i "metal"    0      0.8     -19  262    0.6    0.5   247
