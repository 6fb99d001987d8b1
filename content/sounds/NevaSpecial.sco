; The anchor runs out on its chain, and lands.
; family special

;          start  length  dB   hertz  ring  hard  glide
i "chain"  0      0.41    -13  1300   0.07  65    2100
i "air"    0      0.43    -14  350    0.25  0.4   1100
i "skin"   0.41   0.675   -4   65     0.45  0.7
i "metal"  0.41   1.05    -8   196    0.7   0.9
i "chain"  0.45   0.4     -17  1700   0.09  28    1100
