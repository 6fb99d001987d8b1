; A paper bag is burst.
; family effect

;            start  length  dB   hertz  ring   hard  glide
i "skin"     0      0.16    -7   260    0.1    0.7   150
i "air"      0      0.14    -10  2200   0.005  0.1   900
i "crumple"  0.03   0.25    -15  3200   0.025  90    1800
