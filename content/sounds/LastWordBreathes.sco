; Somebody draws a long breath through his teeth, and steel comes out of its sheath.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.88    -8   900    0.8    0.5   3400
i "throat"   0.02   0.3     -13  98     0.05   0.2   82
i "metal"    0.3    0.5     -19  622    0.3    0.9   988
i "creak"    0.4    0.46    -17  38     0.4    0.7   90
