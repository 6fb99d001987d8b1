; Something heavy on the stones, and splinters after it.
; family effect

;            start  length  dB   hertz  ring  hard  glide
i "skin"     0      0.45    -5   74     0.3   0.7
i "wood"     0      0.15    -10  196    0.1   0.8
i "clatter"  0.04   0.35    -13  900    0.04  45    600
