; The funnel coughs, and something whistles down.
; family effect
;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.2     -9   110    0.12   0.3
i "air"      0      0.14    -14  500    0.01   0.2
i "air"      0.55   0.56    -13  2300   0.4    0.97  950
