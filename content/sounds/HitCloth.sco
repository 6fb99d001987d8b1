; A stick on a wet coat.
; family blow
; takes 3

;         start  length  dB  hertz            ring   hard  glide
i "skin"  0      0.195   -6  [127+$TAKE.*8]   0.13   0.4
i "air"   0      0.12    -9  [755+$TAKE.*45]  0.003  0.1   [359+$TAKE.*21]
