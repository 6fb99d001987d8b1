; A thump, and spray.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.45    -6   68     0.28   0.8
i "air"      0      0.4     -10  1800   0.005  0.1   600
i "clatter"  0.04   0.2     -19  800    0.04   34
