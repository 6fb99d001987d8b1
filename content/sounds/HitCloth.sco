; A stick on a wet coat.
; family blow

;         start  length  dB  hertz  ring   hard  glide
i "skin"  0      0.195   -6  135    0.13   0.4
i "air"   0      0.12    -9  800    0.003  0.1   380
