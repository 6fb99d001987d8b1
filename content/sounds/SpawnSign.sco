; Chalk on stone, two squeaking strokes.
; family warning

;            start  length  dB   hertz  ring   hard  glide
i "tick"     0      0.022   -14  2600   0.015  0.5
i "air"      0      0.11    -11  3500   0.03   0.94  4000
i "crumple"  0      0.1     -24  4200   0.008  160
i "air"      0.14   0.14    -11  4000   0.03   0.94  3500
i "crumple"  0.14   0.12    -24  4200   0.008  160
