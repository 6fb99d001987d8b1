; A blow that lands just right.
; family blow
; takes 3

;          start  length  dB   hertz              ring   hard  glide
i "skin"   0      0.255   -6   [92+$TAKE.*6]      0.17   0.9
i "wood"   0      0.09    -9   [690+$TAKE.*50]    0.06   1
i "metal"  0.012  0.315   -10  [1570+$TAKE.*190]  0.21   0.7
i "air"    0      0.12    -14  5000               0.003  0.3   1800
