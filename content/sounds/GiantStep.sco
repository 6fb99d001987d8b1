; A heavy foot on the stones.
; family step
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.3     -8   72     0.18   0.4
i "wood"     0      0.1     -16  170    0.06   0.5
