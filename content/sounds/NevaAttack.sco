; The lantern spits.
; family blow

;            start  length  dB   hertz  ring   hard  glide
i "tick"     0      0.038   -11  2400   0.025  0.3
i "skin"     0      0.105   -12  190    0.07   0.2   330
i "air"      0      0.2     -8   1700   0.012  0.35  480
i "crumple"  0.03   0.12    -20  4200   0.008  60
