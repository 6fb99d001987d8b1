; A slap on the water.
; family blow

;            start  length  dB   hertz  ring   hard  glide
i "air"      0      0.2     -11  2100   0.004  0.1   900
i "drop"     0      0.135   -7   260    0.09   0.9
i "bubbles"  0.03   0.13    -13  800    0.045  50
