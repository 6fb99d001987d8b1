; Clay on stone.
; family effect
; takes 3

;            start  length  dB   hertz          ring   hard  glide
i "skin"     0      0.16    -9   [130+$TAKE.*14] 0.1   0.4
i "wood"     0      0.16    -10  [520+$TAKE.*30] 0.09  0.6
i "clatter"  0.02   0.35    -9   1300           0.05   30
